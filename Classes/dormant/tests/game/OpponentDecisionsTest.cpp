/*
 * Checks what the players of a match decide: whether the computer misses, which strokes are chosen
 * and where to move for a shuttle. The fixture loads the packaged data, builds a match without a
 * screen and puts a human on the left and a computer on the right. The tests then set positions,
 * counters, properties or the planned shot directly and ask for the decision, so no rally has to
 * be played. Frame counting of animations and the names of hit lines are checked here too.
 */
#include <gtest/gtest.h>

#include "core/JsonConfig.h"
#include "dormant/match/AnimationFrameCounter.h"
#include "dormant/match/OpponentDecisions.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"
#include "simulation/ai/AIControl.h"
#include "simulation/control/PlayerControlFactory.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/game/Trial.h"
#include "tests/support/Paths.h"

namespace {

// A match between a human player and a computer opponent.
class MatchDecisions : public testing::Test {
protected:
    MatchDecisions() { match.setPlayers(human, opponent); }

    static RefPtr<PlayerControl> makePlayer(PlayerControlType type, StandSide side, Match& match) {
        return PlayerControlFactory::getPlayerControl(type, side, makeCharacter(20, 40, 5), match);
    }
    // The package root and the search paths come first, because the path of the database is
    // resolved through them. Only the opening of the database is reported to the caller.
    // GoogleTest builds a new fixture for each test, so this runs before each of them.
    static bool loadData() {
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        const bool isOpen =
            GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
        JsonConfig::initParams();
        PlayerAnimate::initAnimationData();
        return isOpen;
    }

    // Members are initialised in the order of their declaration: the data first, then the match,
    // then the players, who are made with a reference to the match. Moving isLoaded down would
    // build the players before their data is there.
    const bool isLoaded = loadData();
    HeadlessMatch match{{.matchesPlayed = 7}};
    const RefPtr<PlayerControl> human = makePlayer(PlayerControlType::Human, LeftSide, match);
    const RefPtr<PlayerControl> opponent = makePlayer(PlayerControlType::Computer, RightSide, match);
};

}  // namespace

TEST_F(MatchDecisions, OpponentMissesShuttlesBeyondHisReach) {
    ASSERT_TRUE(isLoaded);
    const AIControl& computer = static_cast<AIControl&>(*opponent);
    // Sixty equal points keep the shuttle in one place; what counts is the contact at index 30,
    // which sets the time the opponent has. The limit lies between 99 and 101 on both sides, about
    // 5 units for each of the 20 frames.
    std::vector<TracePoint> flight(60, {800, 400});
    flight[30].contact = true;
    match.playFlight(*human, flight);
    // 20 frames are left after the reaction time.
    for (const auto& [offset, misses] : {std::pair(99.0f, false), {-99.0f, false}, {101.0f, true}, {-101.0f, true}}) {
        EXPECT_EQ(checkMissOfReactFrame(computer, computer.getPosition().x + offset), misses) << offset;
    }
}

TEST_F(MatchDecisions, SmashRatioCountsTheAttempts) {
    // Without attempts the ratio is 0 instead of a division by zero. Afterwards 1 smash in 4
    // attempts gives 0.25, which a float holds exactly, so EXPECT_EQ is enough.
    EXPECT_EQ(smashRatio(match), 0);
    human->smashCount = 1;
    human->smashAttempts = 4;
    EXPECT_EQ(smashRatio(match), 0.25f);
}

TEST_F(MatchDecisions, StrokesDependOnHitPropertyAndPlan) {
    StrokeDecisions ofHuman(match, *human), ofOpponent(match, *opponent);
    for (const bool isExpected : {true, false}) {
        // The human's answers follow his hit property, tried at 100 and at 0. The computer's
        // follow the line of the shot it has already planned.
        human->record->properties[PROPERTY_HIT] = isExpected ? 100 : 0;
        EXPECT_EQ(ofHuman.shoudlUseDriveHit(), isExpected);
        EXPECT_EQ(ofHuman.shouldUserLowSmash(), isExpected);
        opponent->plan.shot.line = isExpected ? l_lowSmash : l_hightSmash;
        EXPECT_EQ(ofOpponent.shouldUserLowSmash(), isExpected);
    }
    EXPECT_FALSE(ofOpponent.shoudlUseDriveHit());
}

TEST_F(MatchDecisions, MoveTargetBringsThePointIntoTheHitZone) {
    for (const float from : {100.0f, 300.0f, 500.0f}) {
        // The starts lie left of the point, on it and right of it. The target is worked out from
        // the first position, then the human is put there and his hit zone must contain 300 with a
        // margin of 20 on each side; 19.9 leaves room for rounding.
        human->setPosition({from, 190});
        human->setPosition({getMoveTarget(*human, {300, 300}, HighZone, 20), 190});
        const Rect area = human->rectTransform(human->getHitRect(HighZone), human->getPosition());
        EXPECT_TRUE(300 >= area.left() + 19.9f && 300 <= area.right() - 19.9f) << from;
    }
}

TEST_F(MatchDecisions, AnimationFramesAreCountedFromTheStart) {
    AnimationFrameCounter counter(*human->avatar);
    counter.updateAniation();
    EXPECT_EQ(counter.getCurAnimationFrame(), 1);
    // Frames to start from are numbered from 1, while the counter starts at 0, so playing from
    // frame 1 resets the count of 1 to 0. The avatar itself must change its animation as well.
    counter.playAnimationFromFrame(1, GameAnimationType::ShowWin, true);
    EXPECT_TRUE(counter.getCurAnimationFrame() == 0 && counter.getIsLoopAnimation());
    EXPECT_EQ(human->avatar->getCurrentType(), GameAnimationType::ShowWin);
}

TEST(HitLines, HaveNames) {
    EXPECT_EQ(getLineName(l_lowHit2_easy), "l_lowHit2_easy");
    EXPECT_EQ(getLineName(HitLineType(18)), "noneHit");
}
