/*
 * Tests the rules of online matches by setting the state of a VsMatch directly and then stepping
 * it. The fixture's helpers put a motionless shuttle in front of a player or let it land, so that
 * a test needs no real rally to reach a stroke or a point. The last tests run the match through
 * Lockstep instead, with frames of input such as a server would send. Where cases must not
 * influence one another, a new match is built first, and a new Lockstep on it, since Lockstep is
 * given the match itself.
 */
#include <gtest/gtest.h>

#include "kit/Files.h"
#include "online/match/Lockstep.h"
#include "simulation/control/Court.h"
#include "tests/game/VsBot.h"
#include "tests/support/Paths.h"

namespace {

class VsRules : public testing::Test {
protected:
    VsRules() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        match = std::make_unique<VsMatch>(MatchLength{3, 5}, makeRecord(), makeRecord());
    }

    // Steps with false are real ticks, in which landings score; predicted ones pass true.
    void steps(int count) {
        while (count-- > 0) match->step(false);
    }
    // Holds the shuttle at one point until this player strikes it.
    void holdShuttle(StandSide side, IntPos at, bool contact = false) {
        Trace flight;
        // All 200 points are equal, so the shuttle hangs still for as many ticks. With contact
        // set, it counts as landed at once.
        flight.points.assign(200, {float(at.x), float(at.y), 0, contact});
        flight.contactIndex = 1;
        // The match holds its flight as a constant shared object, so the helper replaces it as a
        // whole. The index, state and turn below must fit the new flight.
        match->flight = std::make_shared<const Trace>(flight);
        match->traceIndex = 0;
        match->rallyState = RallyState::InPlay;
        match->turn = side;
    }
    // Gives the turn to the left player every time, so the tests can tell the winner from the
    // place alone.
    void land(int x) {
        holdShuttle(LeftSide, {x, 171}, true);
        steps(1);
    }

    std::unique_ptr<VsMatch> match;
};

}  // namespace

// Positions are relative to the player's feet, towards the net.
TEST_F(VsRules, HitZoneSelectsTheStroke) {
    // A negative value of ahead is behind the player. Where two lines are listed, either is
    // accepted.
    const struct {
        int ahead, height;
        ActType act;
        HitRectType zone;
        BallQuality quality;
        std::vector<HitLineType> lines;
    } cases[] = {
        {60, 60, ActType::LongHit, LowZone, BallQuality::Plain, {l_lowHit2_hard}},
        {60, 60, ActType::ShortHit, LowZone, BallQuality::Plain, {l_lowHit1_normal}},
        {60, 100, ActType::LongHit, LowZone, BallQuality::Plain, {l_highHit1_normal}},
        {60, 160, ActType::LongHit, HighZone, BallQuality::Plain, {l_highHit2_normal, l_highHit2_hard}},
        {60, 200, ActType::LongHit, HighZone, BallQuality::Plain, {l_highHit3_normal, l_highHit3_hard}},
        {0, 60, ActType::ShortHit, PerfectZone, BallQuality::Perfect, {l_lowHit1_normal}},
        {0, 200, ActType::LongHit, PerfectZone, BallQuality::Perfect, {l_highHit2_easy}},
        {-130, 60, ActType::LongHit, DriveZone, BallQuality::Drive, {l_lowHit2_easy}},
        {60, 300, ActType::LongHit, NoZone, BallQuality::Plain, {}},
        {200, 60, ActType::LongHit, NoZone, BallQuality::Plain, {}},
    };
    for (const auto& each : cases) {
        for (const StandSide side : {LeftSide, RightSide}) {
            SCOPED_TRACE(std::to_string(each.ahead) + ", " + std::to_string(each.height) + " of " +
                         std::to_string(side));
            // A new match has no hit yet, and its negative tick is what shows below that a stroke
            // missed.
            match = std::make_unique<VsMatch>(MatchLength{3, 5}, makeRecord(), makeRecord());
            PlayerControlVs& player = match->getPlayer(side);
            // The side is 1 or -1 and mirrors the case: 60 ahead is added to the left player's
            // position and subtracted from the right player's.
            holdShuttle(side, {player.position.x + each.ahead * side, courtGround + each.height});
            player.setAction(each.act);
            // The zone is known as soon as the action is set, while the hit itself follows within
            // the next six ticks.
            EXPECT_EQ(player.stroke.zone, each.zone);
            steps(6);
            EXPECT_EQ(match->lastHit.tick >= 0, each.zone != NoZone);
            if (each.zone == NoZone) continue;
            EXPECT_EQ(match->lastHit.stroke.quality, each.quality);
            EXPECT_NE(std::ranges::find(each.lines, player.stroke.line), each.lines.end()) << player.stroke.line;
            // The hit has replaced the flight by now, so this is where the new one comes down.
            const float end = match->flight->points[size_t(match->flight->contactIndex)].x;
            // Multiplied by the side, the distance is positive beyond the net for both players.
            EXPECT_GT((end - courtNet) * float(side), 0) << "the shuttle doesn't pass the net";
            EXPECT_LT((end - courtNet) * float(side), backLine) << "the shuttle lands out";
            EXPECT_EQ(match->bestPoint.has_value(), each.quality == BallQuality::Drive);
            while (match->rallyState == RallyState::InPlay) steps(1);
            EXPECT_FALSE(match->bestPoint) << "the mark must not remain for the serve";
        }
    }
}

TEST_F(VsRules, ExhaustionCausesFaults) {
    PlayerControlVs& player = match->getPlayer(LeftSide);
    int good = 0, faults = 0;
    for (int i = 0; i < 60; ++i) {
        // Emptied before every stroke, so that anything regained during the 40 ticks doesn't
        // count.
        player.endurance = 0;
        holdShuttle(LeftSide, {player.position.x + 60, 300});
        player.setAction(ActType::LongHit);
        for (int tick = 0; tick < 40; ++tick) match->step(true);  // predicted ticks: the rally can't end
        const bool isFault = match->lastHit.stroke.fault == HitFault::Exhausted;
        // Counts the good strokes since the last fault, of which there may be two in a row at
        // most.
        good = isFault ? 0 : good + 1;
        faults += isFault;
        EXPECT_LE(good, 2);
    }
    // Two good strokes before each fault would already make 20 faults in 60 strokes. More than
    // that shows that a fault can come sooner, and the upper limit that it doesn't come nearly
    // every time.
    EXPECT_GT(faults, 20);
    EXPECT_LT(faults, 50);
}

// The cases lie on both sides of each border: 567 is still the left half and 568 the right one, 10
// and 1127 are in, 8 and 1128 are out. A shuttle that lands out gives the point to the player on
// whose side it comes down.
TEST_F(VsRules, LandingDecidesTheRally) {
    const struct {
        int x;
        StandSide winner;
        bool out;
    } cases[] = {{567, RightSide, false}, {568, LeftSide, false}, {10, RightSide, false},
                 {1127, LeftSide, false}, {8, LeftSide, true},    {1128, RightSide, true}};
    for (const auto& each : cases) {
        land(each.x);
        EXPECT_EQ(match->lastPoint.winner, each.winner) << each.x;
        EXPECT_EQ(match->lastPoint.out, each.out) << each.x;
        steps(1);
        // The landing is scored in the first of two steps, so its tick is two behind. Scored again
        // in the second step, it would be one behind.
        EXPECT_EQ(match->lastPoint.tick, match->tick - 2) << "a landing must score only once";
    }
}

// The winner of a point serves next. The players take turns in starting the sets.
TEST_F(VsRules, WonSetsDecideTheMatch) {
    // An L lands in the right half and is the left player's point. The steps after it let the
    // pause pass, so that the next rally can begin.
    const auto play = [this](const char* points) {
        for (; *points; ++points) {
            land(*points == 'L' ? 900 : 200);
            steps(155);
        }
    };
    // Leads to 4:3. The next two points make it 4:5, which isn't enough for the set, and three
    // more make it 7:5, which is.
    play("LLLRRRL");
    EXPECT_EQ(match->getPoints().player, 4);
    EXPECT_EQ(match->turn, LeftSide);
    play("RR");
    EXPECT_EQ(match->setNumber, 1) << "a set must need a lead of two points";
    play("LLL");
    EXPECT_EQ(match->getSets().player, 1);
    steps(160);
    EXPECT_TRUE(match->isNewSet());
    EXPECT_EQ(match->turn, RightSide);
    EXPECT_EQ(match->rallyState, RallyState::Waiting);
    steps(15 * 60);
    EXPECT_EQ(match->lastHit.side, RightSide) << "an idle player must serve automatically";
    // A set of 5:0, the second one won by the left player, which decides the match.
    play("LLLLL");
    EXPECT_TRUE(match->isOver());
}

TEST_F(VsRules, PredictedLandingsDoNotScore) {
    holdShuttle(LeftSide, {900, 171}, true);
    // Saved before the landing, so the same landing can be played twice: first predicted, without
    // a point, then for real, with exactly one although 200 ticks follow.
    const VsMatch::Snapshot before = match->saveAllState();
    for (int i = 0; i < 200; ++i) match->step(true);
    EXPECT_EQ(match->getPoints().player, 0);
    match->backToState(before);
    steps(200);
    EXPECT_EQ(match->getPoints().player, 1);
    EXPECT_EQ(match->rallyState, RallyState::Waiting);
}

namespace {

// Builds a frame with a single input. The stamp is what Lockstep::press returned for it, and
// byHost tells whose input it is.
S2CCmdData frameWith(int id, bool byHost, int act, int stamp) {
    C2SCmd cmd;
    cmd.host = byHost;
    cmd.frameCmdActs = {{stamp, act}};
    return {id, {cmd}};
}

}  // namespace

// Input is delayed. The local player is shown where he will be when it takes effect, and must never jump back.
TEST_F(VsRules, LocalPlayerIsShownWithoutInputDelay) {
    Lockstep lockstep(*match, RightSide);
    const PlayerControlVs& player = match->getPlayer(RightSide);
    std::vector<FrameCmd> pressed;
    int shownX = player.position.x, direction = 0;
    for (int step = 0; step < 800; ++step) {
        // Sends a frame every five steps, with ids that start at 1. Taking the list out with
        // exchange delivers each press just once, up to five steps after it was made.
        if (step % 5 == 0)
            lockstep.addFrame({step / 5 + 1, {{.host = false, .frameCmdActs = std::exchange(pressed, {})}}});
        lockstep.update();
        const int before = std::exchange(shownX, lockstep.getOwnX());
        if (step > 200) {  // by now the input delay is known
            EXPECT_GE((shownX - before) * direction, 0) << "in step " << step;
        }
        // The player walks for 13 steps, from one press in step 40 of a cycle to the stop in step
        // 12 of the next, and rests for 28. By then the shown and the real position must agree
        // again.
        if (step % 41 == 40) {
            EXPECT_EQ(shownX, player.position.x) << "in step " << step;
            direction = direction == 1 ? -1 : 1;
        }
        const int act = step % 41 == 40 ? -direction : 0;  // the right player sees the court mirrored
        if (step % 41 == 40 || step % 41 == 12) pressed.push_back({lockstep.press(ActType(act)), act});
    }
    // The checks above would also pass for a player who never moves.
    EXPECT_NE(shownX, courtNet + 350);
}

TEST_F(VsRules, InvalidInputIsIgnored) {
    // Leaves out the directions -1, 0 and 1, which are valid input.
    for (const int act : {-2, 2, 6, 7, 8, 9, 10, 18, 1000}) {
        match = std::make_unique<VsMatch>(MatchLength{3, 5}, makeRecord(), makeRecord());
        Lockstep lockstep(*match, LeftSide);
        // Comes from the guest, so it would show on the right player, who isn't the local one.
        lockstep.addFrame(frameWith(1, false, act, 0));
        for (int i = 0; i < 6; ++i) lockstep.update();
        EXPECT_EQ(match->getPlayer(RightSide).current.type, ActType::Stop) << act;
    }
}

TEST_F(VsRules, BacklogIsCaughtUpGradually) {
    // The steps are what a single update plays. A longer backlog gives more of them, but 40
    // waiting frames are not played at once: at five ticks a frame, as in the test above, they
    // hold 200 ticks, and the update plays 36.
    const struct { int frames, steps; } cases[] = {{0, 1}, {1, 4}, {12, 18}, {40, 36}};
    for (const auto& [frames, steps] : cases) {
        match = std::make_unique<VsMatch>(MatchLength{3, 5}, makeRecord(), makeRecord());
        Lockstep lockstep(*match, LeftSide);
        for (int id = 1; id <= frames; ++id) lockstep.addFrame({id, {}});
        lockstep.update();
        EXPECT_EQ(match->tick, steps) << frames;
    }
}

// Input pressed while the game catches up reaches the server long after its tick. That isn't a slow connection.
TEST_F(VsRules, CatchingUpDoesNotRaiseTheInputDelay) {
    Lockstep lockstep(*match, LeftSide);
    // Pressed before the first update but delivered in frame 100, about 500 ticks later. Taken for
    // the delay of the connection, that gap would far exceed the limit checked at the end.
    const int stamp = lockstep.press(ActType::Stop);
    for (int id = 1; id < 100; ++id) lockstep.addFrame({id, {}});
    lockstep.addFrame(frameWith(100, true, 0, stamp));
    while (match->tick < 505) lockstep.update();
    EXPECT_LT(lockstep.getDelay(), 20);
}
