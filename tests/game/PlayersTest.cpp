/*
 * Drives two players through a headless match one frame at a time and checks their strokes,
 * movement, endurance and serving. A typical test requests an action with pushNextAction or
 * setAction, advances the match with steps, then reads the stroke, the hit list or the position.
 * Frames count from the step that takes up the action, so the step counts within a test have to
 * add up. The idle serve and the serving machine run on the Director's clock instead. The last
 * tests check key input, the frame queue, random numbers and character data without the fixture.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <numeric>

#include "core/JsonConfig.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "engine/ui/Text.h"
#include "kit/Files.h"
#include "simulation/control/KeyBoardControl.h"
#include "simulation/control/PlayerControlFactory.h"
#include "simulation/control/Robot.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/support/Paths.h"

namespace {

// The constructor calls start, so each test begins with a fresh match and two human players. A
// test that needs other settings or player types calls start again, which replaces all three.
class Players : public testing::Test {
protected:
    // Runs once, before the first test of this fixture. The plain TEST cases further down do not
    // trigger it.
    static void SetUpTestSuite() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
        JsonConfig::initParams();
        GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    }

    Players() { start({.matchesPlayed = 7}); }

    void start(const MatchSettings& settings, PlayerControlType leftType = PlayerControlType::Human,
               PlayerControlType rightType = PlayerControlType::Human) {
        // Restarting std::rand here makes its numbers repeat after every start, whichever tests
        // ran before.
        std::srand(1);
        match = std::make_unique<HeadlessMatch>(settings);
        left = PlayerControlFactory::getPlayerControl(leftType, LeftSide, makeCharacter(), *match);
        right = PlayerControlFactory::getPlayerControl(rightType, RightSide, makeCharacter(), *match);
        left->setPosition({218, playerGround});
        right->setPosition({918, playerGround});
        match->setPlayers(left, right);
    }
    void steps(int count) {
        while (count-- > 0) match->step();
    }
    // The shuttle hangs at one point from this frame on; before that, it is out of reach.
    void holdShuttle(Vec2 at, int fromFrame = 0) {
        // The flight has 100 points, and fromFrame must not exceed that because the loop writes by
        // index. With fromFrame 8, points 0 to 7 are lifted to 630 and point 8 is the first at the
        // given place.
        std::vector<TracePoint> points(100, {at.x, at.y});
        for (int i = 0; i < fromFrame; ++i) points[i].y = 630;
        match->playFlight(*left, points);
    }
    std::vector<HeadlessMatch::HitRecord> playMinutes(int minutes);

    // Declared before the players, so the fixture releases its references to them first and
    // destroys the match after that.
    std::unique_ptr<HeadlessMatch> match;
    RefPtr<PlayerControl> left, right;
};

std::vector<HeadlessMatch::HitRecord> Players::playMinutes(int minutes) {
    ScriptedPlayer one(*left, *match), two(*right, *match);
    match->roundStartInit(*left);
    for (int frame = 0; frame < minutes * 60 * Director::stepsPerSecond; ++frame) {
        // Both scripts choose their actions before the match steps, so the same frame already
        // plays them.
        one.step();
        two.step();
        match->step();
        for (const PlayerControl* player : {left.get(), right.get()}) {
            const Vec2 at = player->getPosition();
            // The sign of side turns the offset into a positive distance for either player on his
            // own half. One range check then covers both, and a player who crossed the net would
            // get a negative value.
            const float fromNet = (courtCentre() - at.x) * float(player->side);
            EXPECT_TRUE(fromNet >= 90 && fromNet <= 548 && at.y >= playerGround && at.y < 300) << at.x << " " << at.y;
        }
    }
    return match->hits;
}

}  // namespace

TEST_F(Players, PlayRallies) {
    const auto hits = playMinutes(10);
    EXPECT_GT(match->rallies, 100);
    EXPECT_GT(hits.size(), 2 * match->rallies);
    EXPECT_GT(std::min(match->playerPoints, match->opponentPoints), 5);

    EXPECT_TRUE(std::ranges::all_of(hits, &HeadlessMatch::HitRecord::inReach));
    // Both ends are included and compared by enumerator order, so the result depends on how
    // HitLineType is ordered. Passing the same value twice counts just that line.
    const auto count = [&](HitLineType from, HitLineType to) {
        return std::ranges::count_if(hits, [&](const auto& hit) { return hit.line >= from && hit.line <= to; });
    };
    EXPECT_GT(count(l_lowHit1_hard, l_highHit2_easy), 100);
    EXPECT_GT(count(l_lowSmash, l_hightSmash), 50);
    EXPECT_GT(count(faultHitNotPass, faultHitNotPass), 5);  // the left player runs out of endurance
}

// Each case hangs the shuttle at an offset from the left player's feet, requests one stroke and
// follows it to its end. The first step already fixes zone, frame, distance and line; the later
// steps check when the hit happens and when the player is free again.
TEST_F(Players, HitZoneSelectsTheStroke) {
    const struct {
        const char* name;
        Vec2 shuttle;  // from the feet
        ActType act;
        HitRectType zone;
        float from, to;  // distance
        std::vector<HitLineType> lines;
        // The defaults suit a shuttle that is there from the start. If it comes at frame 8, the
        // stroke waits and hits at frame 9; if it comes at frame 12, the stroke stays at frame 6
        // and misses. The drive needs 7 matches played, as the case with 6 shows.
        int comesAt = 0;  // frame
        int frame = 6;
        int matchesPlayed = 7;
    } cases[] = {
        {"low and short", {60, 50}, ActType::ShortHit, LowZone, 80, 230, {l_lowHit1_hard}},
        {"low and long", {60, 50}, ActType::LongHit, LowZone, 345, 460, {l_lowHit2_hard}},
        {"at height 315", {60, 125}, ActType::ShortHit, LowZone, 80, 230, {l_highHit1_normal, l_highHit1_hard}},
        {"high and long", {60, 200}, ActType::LongHit, HighZone, 345, 460, {l_highHit3_normal, l_highHit3_hard}},
        {"perfect and short", {5, 60}, ActType::ShortHit, PerfectZone, 80, 129, {l_lowHit1_hard}},
        {"perfect and long", {5, 160}, ActType::LongHit, PerfectZone, 500, 539, {l_highHit2_easy}},
        {"drive", {140, 60}, ActType::LongHit, DriveZone, 400, 499, {l_lowHit2_easy}},
        {"no drive in the first matches", {140, 60}, ActType::LongHit, NoZone, 0, 0, {l_lowHit1_hard}, 0, 6, 6},
        {"a little early", {60, 50}, ActType::LongHit, LowZone, 345, 460, {l_highHit3_normal, l_highHit3_hard}, 8, 9},
        {"too early", {60, 50}, ActType::LongHit, NoZone, 0, 0, {l_lowHit1_hard}, 12, 6},
        {"beyond the net", {360, 50}, ActType::LongHit, NoZone, 0, 0, {l_lowHit1_hard}},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.name);
        start({.leagueLevel = 2, .matchesPlayed = expected.matchesPlayed});
        holdShuttle(left->getPosition() + expected.shuttle, expected.comesAt);
        left->pushNextAction(expected.act);
        steps(1);
        const PlayerControl::Stroke stroke = left->stroke;
        EXPECT_EQ(stroke.zone, expected.zone);
        EXPECT_EQ(stroke.frame, expected.frame);
        EXPECT_TRUE(stroke.distance >= expected.from && stroke.distance <= expected.to) << stroke.distance;
        EXPECT_NE(std::ranges::find(expected.lines, stroke.line), expected.lines.end()) << stroke.line;

        // One step has already run, so this stops one frame before the hit. For frame 6 that is 1
        // + 4 = 5 steps, and the next one records the hit unless the stroke found no zone.
        steps(expected.frame - 2);
        EXPECT_TRUE(match->hits.empty());
        steps(1);
        EXPECT_EQ(match->hits.size(), expected.zone == NoZone ? 0 : 1);
        // A stroke keeps the player busy for 24 frames after its hit frame, and a drive doubles
        // the whole time. Frame 6 gives 30, or 60 for a drive; the player is still busy after that
        // many steps and free one step later.
        const int end = (stroke.frame + 24) * (stroke.quality == BallQuality::Drive ? 2 : 1);
        steps(end - expected.frame);
        EXPECT_TRUE(left->isBusy());
        steps(1);
        EXPECT_FALSE(left->isBusy());
    }
}

TEST_F(Players, ExhaustionAndSmashesCauseFaults) {
    // Chooses strokes directly without stepping the match and returns how many were faults. Each
    // fault must be of the given kind, so passing None fails on any fault at all.
    const auto countFaults = [&](HitFault fault, int strokes) {
        int faults = 0;
        while (strokes-- > 0) {
            holdShuttle(left->getPosition() + Vec2{60, 40});
            left->setNormalHitLineType(ActType::LongHit);
            if (left->stroke.fault == HitFault::None) continue;
            EXPECT_EQ(left->stroke.fault, fault);
            EXPECT_EQ(left->stroke.line, faultHitNotPass);
            EXPECT_LT(left->stroke.distance, 0);
            ++faults;
        }
        return faults;
    };
    EXPECT_EQ(countFaults(HitFault::None, 100), 0);

    left->endurance = 0.5f;
    const int exhausted = countFaults(HitFault::Exhausted, 100);
    EXPECT_TRUE(exhausted > 33 && exhausted < 60) << exhausted;

    // With endurance back at 40, exhaustion no longer explains a fault. The opponent's last line
    // is then set to a smash, so that the left player's strokes count as replies to one.
    left->endurance = 40;
    right->stroke.line = l_hightSmash;
    const int smashed = countFaults(HitFault::SmashNotReturned, 100);
    EXPECT_TRUE(smashed > 15 && smashed < 50) << smashed;
}

// The best hit point is marked on the screen, so it must not remain for the next serve.
TEST_F(Players, BestHitPointEndsWithTheRally) {
    start({.leagueLevel = 2, .matchesPlayed = 7});
    holdShuttle(left->getPosition() + Vec2{140, 60});
    left->pushNextAction(ActType::LongHit);
    steps(10);
    // The offset and settings are those of the drive case above. After 10 steps the hit at frame 6
    // is over, yet the mark is still expected until the rally leaves InPlay.
    EXPECT_TRUE(match->bestHitPoint);
    while (match->rallyState == RallyState::InPlay) steps(1);
    EXPECT_FALSE(match->bestHitPoint);
}

// A stroke interrupts a move and a drink interrupts a stroke, but one stroke does not interrupt
// another and a move does not interrupt a drink.
TEST_F(Players, ActionsHavePriorities) {
    const auto tryAction = [&](ActType act) { return left->setAction(act); };
    EXPECT_TRUE(tryAction(ActType::MoveLeft));
    EXPECT_TRUE(tryAction(ActType::LongHit));
    EXPECT_FALSE(tryAction(ActType::ShortHit));
    EXPECT_TRUE(tryAction(ActType::Drink));
    EXPECT_TRUE(left->isBusy());
    EXPECT_FALSE(tryAction(ActType::MoveRight));
    steps(31);
    // The refused MoveRight is not requested again. The player must still move right in the next
    // two steps, so the request has to be remembered until the drink is over.
    const float x = left->getPosition().x;
    steps(2);
    EXPECT_GT(left->getPosition().x, x);
}

// A jump straight up: 5 frames to crouch, 37 in the air, 20 on landing, unless the player runs on.
TEST_F(Players, RunningCutsTheLandingShort) {
    const Vec2 start = left->getPosition();
    EXPECT_TRUE(left->setAction(ActType::JumpSmash));
    // 22 steps bring the player close to the top of the jump. The next 20 complete the 37 frames
    // in the air, so he stands where he started and the landing begins; Stop does not cut it
    // short, but a move does.
    steps(5 + 17);
    EXPECT_NEAR(left->getPosition().y, 297, 1);
    steps(37 - 17);
    EXPECT_EQ(left->getPosition(), start);
    EXPECT_FALSE(left->setAction(ActType::Stop));
    EXPECT_TRUE(left->setAction(ActType::MoveRight));
    EXPECT_FALSE(left->isBusy());
}

// A new action or round cancels the pending steps of a stroke, a jump or a landing.
TEST_F(Players, NewActionOrRoundCancelsPendingSteps) {
    // A whole jump takes 5 + 37 + 20 = 62 frames, so the loop interrupts it at every point from
    // the end of the crouch to a few frames after the landing.
    for (int frame = 5; frame < 70; ++frame) {
        SCOPED_TRACE(frame);
        start({.matchesPlayed = 7});
        match->rallyState = RallyState::Landed;
        left->pushNextAction(ActType::JumpSmash);
        steps(frame);
        left->pushNextAction(ActType::LongHit);
        steps(1);
        // The jump may refuse the stroke at some frames. Where it is accepted, it must last its
        // full 30 frames, which a leftover step of the jump could cut short.
        if (left->current.type == ActType::LongHit) {
            steps(29);
            EXPECT_TRUE(left->isBusy());
            steps(1);
            EXPECT_FALSE(left->isBusy());
        }

        left->pushNextAction(ActType::JumpSmash);
        steps(frame);
        match->roundStartInit(*left);
        EXPECT_EQ(left->getPosition().y, playerGround);
        EXPECT_GE(courtCentre() - left->getPosition().x, 250);
        // A jump interrupted after 5 frames would have had 57 left, so 60 steps are enough for any
        // pending step to show itself.
        steps(60);
        EXPECT_EQ(left->getPosition().y, playerGround);
        EXPECT_FALSE(left->isBusy());
    }
}

TEST_F(Players, StrokesCostEndurance) {
    // A negative amount gives endurance back, up to 40: 20 and 30 more would be 50 but stops at
    // 40. A cost larger than the rest leaves 0 and returns false. Against the skill a cost counts
    // double, 40 - 2 = 38, while a gain stays as it is, 20 + 5 = 25.
    const struct {
        float before, amount;
        bool againstSkill;
        float after;
        bool enough;
    } cases[] = {
        {40, 1, false, 39, true},   {0.5f, 1, false, 0, false}, {1, 1, false, 0, true},
        {20, -30, false, 40, true}, {40, 1, true, 38, true},    {20, -5, true, 25, true},
    };
    for (const auto& [before, amount, againstSkill, after, enough] : cases) {
        start({.matchesPlayed = 7});
        if (againstSkill) {
            right->record->role.skills = {int(Skill::Endurance)};
            right->addSkillProgress(95);
            // The skill does not act at 95. Once filled it stays active while its progress falls,
            // so it still doubles the cost after the 70 are taken away.
            EXPECT_FALSE(right->isEnermyCostMoreEndurance());
            right->addSkillProgress(20);
            right->addSkillProgress(20);  // capped at the maximum
            right->addSkillProgress(-70);
        }
        left->endurance = before;
        SCOPED_TRACE(testing::Message() << amount << " of " << before << (againstSkill ? " against the skill" : ""));
        EXPECT_EQ(left->costEndurance(amount, false), enough);
        EXPECT_EQ(left->endurance, after);
        // The cost has used up the rest of the skill.
        EXPECT_EQ(right->isEnermyCostMoreEndurance(), againstSkill && amount < 0);
    }
}

TEST_F(Players, SpeedDependsOnEnduranceAndSkill) {
    const float speed = left->record->getPropertyFloat(PROPERTY_SPEED);
    EXPECT_EQ(left->getSpeedL(), speed);
    // Too little endurance slows the player to 2. The full Agility skill then doubles the normal
    // speed, although the endurance is still 0.5.
    left->endurance = 0.5f;
    EXPECT_EQ(left->getSpeedL(), 2);
    left->record->role.skills = {int(Skill::Agility)};
    left->addSkillProgress(100);
    EXPECT_EQ(left->getSpeedL(), 2 * speed);
}

TEST_F(Players, RightPlayerDrinksWhenTired) {
    // The cost leaves 9, and one step later the drink has added 30. The sum of 39 stays below the
    // cap of 40, so the full amount can be seen.
    right->endurance = 10;
    right->costEndurance(1, false);
    steps(1);
    EXPECT_EQ(right->endurance, 39);
}

TEST_F(Players, ServeStartsInTheServingArea) {
    // Both limits are exclusive: 64 and 313 themselves are moved, while 64.01 and 312.9 are kept.
    // The first pair names its type, which the bare braces after it need.
    for (const auto& [x, isKept] : {std::pair(64.0f, false), {64.01f, true}, {312.9f, true}, {313.0f, false}}) {
        left->setPosition({x, playerGround});
        match->roundStartInit(*left);
        EXPECT_EQ(left->getPosition().x == x, isKept) << x;
        EXPECT_TRUE(left->getPosition().x > 64 && left->getPosition().x <= 318);
    }

    // A player outside the serving area runs there first, however early he presses the button.
    left->setPosition({430, playerGround});
    match->roundStartInit(*left);
    left->pushNextAction(ActType::LongHit);
    // The button is pressed only once, while the player is still running. Exactly one hit after 90
    // steps shows that the press was kept and led to a single serve.
    steps(10);
    EXPECT_FALSE(left->isBusy());
    steps(80);
    EXPECT_EQ(match->hits.size(), 1);
}

TEST_F(Players, IdlePlayerServesAfterTenSeconds) {
    Director::In().replaceScene(Scene::create());
    // This step comes between replaceScene and getRunningScene so that the new scene is the
    // running one when the avatar is added to it.
    Director::In().step();
    Director::In().getRunningScene()->addChild(left->avatar);
    match->roundStartInit(*left);
    // Drops whatever is scheduled after the round start, so the check for an empty queue sees only
    // what was added during the wait.
    match->acts.clear();
    const auto wait = [](float seconds) {
        for (float passed = 0; passed < seconds; passed += Director::stepSeconds) Director::In().step();
    };
    wait(9.9f);
    EXPECT_TRUE(match->acts.acts(LeftSide).empty());
    EXPECT_EQ(BaseNode::find<ui::Text>(left->avatar, "serveText")->getString(), "0");
    left->pushNextAction(ActType::JumpSmash);
    steps(1);
    // The wait now totals 10.2 seconds, past the moment of the idle serve, but the player is in
    // his jump. The 61 steps after it finish the jump's 62 frames, and the serve may follow only
    // then.
    wait(0.3f);
    steps(61);
    EXPECT_TRUE(match->hits.empty()) << "a busy player must not serve";
    wait(1);
    steps(10);
    EXPECT_EQ(match->hits.size(), 1);
    Director::In().shutDown();
}

TEST_F(Players, ServingMachineFiresOncePerCall) {
    Director::In().replaceScene(Scene::create());
    Director::In().step();
    const auto robot = Robot::create();
    Director::In().getRunningScene()->addChild(robot);
    int step = 0;
    std::vector<int> shots;
    // The callback reads step by reference and so records the Director step at which it fires. The
    // loop runs on to 600, far beyond the expected 30 to 60, to catch a second shot.
    robot->shootLong = [&] { shots.push_back(step); };
    robot->shoot(false);
    for (; step < 600; ++step) Director::In().step();
    ASSERT_EQ(shots.size(), 1);
    EXPECT_TRUE(shots[0] >= 30 && shots[0] <= 60) << shots[0];
    EXPECT_EQ(robot->getCurAnimation(), "Loop");
    Director::In().shutDown();
}

TEST_F(Players, OneSmashHitsPigAndBomb) {
    // Counts the hits on pig and bomb instead of playing them out. The bomb sits 50 to the right
    // of the shuttle and 20 below it, close enough for one smash to reach both, and no ordinary
    // hit may be recorded.
    struct PigMatch : HeadlessMatch {
        PigMatch() : HeadlessMatch({.mode = GameMode::GoldPig}) {}
        Vec2 getBombPosition() const override { return {250, 480}; }
        void hitPig() override { ++pigs; }
        void hitBomb() override { ++bombs; }
        int pigs = 0, bombs = 0;
    } pigMatch;
    const auto player =
        PlayerControlFactory::getPlayerControl(PlayerControlType::GoldPig, LeftSide, makeCharacter(), pigMatch);
    player->setPosition({218, playerGround});
    pigMatch.setPlayers(player, nullptr);
    pigMatch.playFlight(*player, std::vector<TracePoint>(100, {200, 500}));
    player->pushNextAction(ActType::JumpSmash);
    for (int i = 0; i < 30; ++i) pigMatch.step();
    EXPECT_EQ(pigMatch.pigs, 1);
    EXPECT_EQ(pigMatch.bombs, 1);
    EXPECT_TRUE(pigMatch.hits.empty());
}

TEST_F(Players, TutorialPlayerWalksToTheTarget) {
    FakeLesson lesson;
    start({.lesson = &lesson}, PlayerControlType::TutorialHuman);
    match->rallyState = RallyState::Landed;
    left->pushNextAction(ActType::MoveRight);
    // The move is requested once and the lesson itself ends the walk by leaving its step; the
    // limit of 100 only keeps a failing test from running forever.
    for (int i = 0; i < 100 && lesson.step == LessonStep::WalkRight; ++i) steps(1);
    EXPECT_NEAR(left->getPosition().x, 468 - 110, 5);
    EXPECT_FALSE(lesson.hasTimeLimit);
}

// The shuttle stops in front of the player until he strikes.
TEST_F(Players, TutorialShuttleWaitsForTheStroke) {
    FakeLesson lesson;
    start({.lesson = &lesson}, PlayerControlType::TutorialHuman);
    lesson.step = LessonStep::HitShort;
    lesson.target.reset();
    left->startNewRound(RightSide);
    EXPECT_FALSE(left->setAction(ActType::MoveLeft));
    left->setAction(ActType::Stop);
    std::vector<TracePoint> flight;
    // The flight has 120 points, from x 700 down to 105. After 200 steps it would long be over, so
    // a shuttle still held shows that it was stopped on the way.
    for (float x = 700; x > 100; x -= 5) flight.push_back({x, 350});
    match->playFlight(*left, flight);
    steps(200);
    EXPECT_TRUE(match->birdieHeld);
    EXPECT_TRUE(match->hits.empty());
    left->pushNextAction(ActType::ShortHit);
    steps(10);
    // Asserted rather than expected, because the next line reads the first hit.
    ASSERT_EQ(match->hits.size(), 1);
    EXPECT_NEAR(match->hits[0].distance, 80, 25);
    EXPECT_FALSE(match->birdieHeld || lesson.areTipsOpen);
}

TEST(KeyBoardControl, KeysBecomeActions) {
    std::vector<ActType> acts;
    const auto keys = KeyBoardControl::create();
    keys->pushAct = [&](ActType act) { acts.push_back(act); };
    // Relies on the key codes of the letters following one another in alphabetical order.
    const auto key = [](char letter) { return KeyA + letter - 'A'; };
    keys->onKeyPressed(key('A'));
    keys->onKeyPressed(key('D'));
    keys->onKeyReleased(key('D'));
    keys->onKeyReleased(key('A'));
    keys->onKeyPressed(key('L'));
    keys->onKeyPressed(key('Z'));
    using enum ActType;
    // Releasing D while A is still down brings MoveLeft back, and Stop comes only when both are
    // up. Z has no action and adds nothing.
    EXPECT_EQ(acts, (std::vector{MoveLeft, MoveRight, MoveLeft, Stop, JumpSmash}));
}

TEST(FrameActCenter, ActionsRunInTheirFrame) {
    // Each method notes its letter, and three of them change the queue while it is being run: a
    // adds to it, c removes from it and d replaces its content.
    struct Clock {
        FrameActCenter<Clock> acts;
        std::string fired;
        void a() { fired += 'a', acts.pushFrameAct(0, &Clock::b); }
        void b() { fired += 'b'; }
        void c() { fired += 'c', acts.removeActFrom(&Clock::b); }
        void d() { fired += 'd', acts.clear(), acts.pushFrameAct(1, &Clock::b); }
        std::string run() {
            fired.clear();
            acts.run(*this);
            return fired;
        }
    } clock;
    clock.acts.pushFrameAct(0, &Clock::a);
    clock.acts.pushFrameAct(2, &Clock::b);
    clock.acts.pushFrameAct(3, &Clock::c);
    clock.acts.pushFrameAct(3, &Clock::b);
    clock.acts.pushFrameAct(5, &Clock::d);
    clock.acts.pushFrameAct(5, &Clock::a);
    Clock copy = clock;
    for (Clock* each : {&clock, &copy}) {
        // An action added with 0 during a run fires in the next run, so a is followed by b. In
        // frame 3, c comes before b and removes it. In frame 5, d clears the waiting a and adds b
        // with 1, which fires two runs later. The copy must give the same result with its own
        // queue.
        for (const char* expected : {"a", "b", "b", "c", "", "d", "", "b", ""}) EXPECT_EQ(each->run(), expected);
    }
}

namespace {

// The table holds 29 of the numbers from 0 to 29; 22 is the one left out, being last in the
// shuffle that the seed test repeats.
const std::vector<int> sharedTable = {0,  8,  27, 25, 16, 23, 15, 28, 10, 17, 26, 5, 14, 24, 18,
                                      12, 20, 6,  7,  4,  1,  2,  11, 9,  19, 29, 3, 13, 21};

}  // namespace

TEST(RandomCenter, EachEventReadsFromItsOwnStart) {
    RandomCenter random;
    EXPECT_EQ(random.getRandOfEvent(0, false), 0);
    random.setInitialedIndex(INT_MAX);
    const int late = random.addEvent(50), middle = random.addEvent(27);
    const auto draw = [&](int event, int count, bool scaled = false) {
        std::vector<int> draws;
        while (count-- > 0) draws.push_back(random.getRandOfEvent(event, scaled));
        return draws;
    };
    EXPECT_EQ(draw(0, 29), sharedTable);
    // The 29 draws before used up the table, so event 0 starts again with 0, 8, 27, here scaled to
    // 0, 26, 89. The unknown event at the end continues this sequence: the next number is 25,
    // scaled to 82.
    EXPECT_EQ(draw(0, 3, true), (std::vector{0, 26, 89}));
    // A start beyond the table gives 0 once and then reads from the front. The event that starts
    // at 27 reads the last two numbers, 13 and 21, before it wraps to 0.
    EXPECT_EQ(draw(late, 3), (std::vector{0, 0, 8}));
    EXPECT_EQ(draw(middle, 3), (std::vector{13, 21, 0}));
    EXPECT_EQ(draw(99, 1, true), (std::vector{82}));  // an unknown event uses event 0
}

TEST(RandomCenter, SeedDeterminesTheTable) {
    RandomCenter random;
    const auto drawTable = [&](int seed) {
        random.clearEvent(seed);
        random.setInitialedIndex(RandomCenter::tableSize);
        std::vector<int> draws(sharedTable.size());
        for (int& number : draws) number = random.getRandOfEvent(0, false);
        return draws;
    };
    EXPECT_NE(drawTable(6), sharedTable);
    // Drawn after another seed on the same object, so nothing of the earlier table may remain.
    EXPECT_EQ(drawTable(RandomCenter::sharedSeed), sharedTable);

    std::vector<int> shuffled(RandomCenter::tableSize);
    std::iota(shuffled.begin(), shuffled.end(), 0);
    getRandomArray_inner(shuffled, RandomCenter::sharedSeed);
    // The shuffle has one number more than the draws return, so the last one is dropped before
    // comparing.
    shuffled.pop_back();
    EXPECT_EQ(shuffled, sharedTable);
}

TEST(Character, OpponentsNeverLookLikeThePlayer) {
    Global::In().playerCharacter = make<CharacterData>();
    RandomCenter::In().setInitialedIndex(RandomCenter::tableSize);
    for (const char* hair : {"black", "orange"}) {
        Global::In().playerCharacter->role.hairColor = hair;
        Global::In().playerCharacter->role.bodyColor = "white";
        for (int i = 0; i < 60; ++i) {
            CharacterData opponent;
            opponent.initAIProperty(0);
            EXPECT_FALSE(opponent.looksLike(*Global::In().playerCharacter));
        }
    }
    // The player character is global, so it is cleared for the tests that run later in the same
    // process.
    Global::In().playerCharacter = nullptr;
}

TEST(Character, PropertiesComeFromAttributes) {
    CharacterData character;
    character.attributes = {{PROPERTY_HIT, 12}, {PROPERTY_ENDURANCE, 31}, {PROPERTY_SPEED, 16}};
    character.caculateProperty();
    EXPECT_EQ(character.getPropertyInt(PROPERTY_HIT), 12);
    // Endurance gains 10 over its attribute, while the hit value is taken over unchanged. Speed is
    // a computed float and therefore compared with a small tolerance.
    EXPECT_EQ(character.getPropertyInt(PROPERTY_ENDURANCE), 41);
    EXPECT_FLOAT_EQ(character.getPropertyFloat(PROPERTY_SPEED), 4.92f);
}
