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

TEST(OpponentDecisions, DependOnPositionAndHitProperty) {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    ASSERT_TRUE(GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db")));
    JsonConfig::initParams();
    PlayerAnimate::initAnimationData();
    HeadlessMatch match({.matchesPlayed = 7});
    const auto make = [&](PlayerControlType type, StandSide side) {
        return PlayerControlFactory::getPlayerControl(type, side, makeCharacter(20, 40, 5), match);
    };
    const RefPtr<PlayerControl> left = make(PlayerControlType::Human, LeftSide);
    const RefPtr<PlayerControl> right = make(PlayerControlType::Computer, RightSide);
    const AIControl& computer = static_cast<AIControl&>(*right);
    match.setPlayers(left, right);

    std::vector<TracePoint> flight(60, {800, 400});
    flight[30].contact = true;
    match.playFlight(*left, flight);
    // 20 frames are left after the reaction time.
    for (const auto& [offset, misses] : {std::pair(99.0f, false), {-99.0f, false}, {101.0f, true}, {-101.0f, true}}) {
        EXPECT_EQ(checkMissOfReactFrame(computer, computer.getPosition().x + offset), misses) << offset;
    }

    EXPECT_EQ(smashRatio(match), 0);
    left->smashCount = 1;
    left->smashAttempts = 4;
    EXPECT_EQ(smashRatio(match), 0.25f);

    StrokeDecisions human(match, *left), opponent(match, *right);
    for (const bool isLucky : {true, false}) {
        left->record->properties[PROPERTY_HIT] = isLucky ? 100 : 0;
        EXPECT_EQ(human.shoudlUseDriveHit(), isLucky);
        EXPECT_EQ(human.shouldUserLowSmash(), isLucky);
        right->plan.shot.line = isLucky ? l_lowSmash : l_hightSmash;
        EXPECT_EQ(opponent.shouldUserLowSmash(), isLucky);
    }
    EXPECT_FALSE(opponent.shoudlUseDriveHit());
    for (const float from : {100.0f, 300.0f, 500.0f}) {
        left->setPosition({from, 190});
        left->setPosition({getMoveTarget(*left, {300, 300}, HighZone, 20), 190});
        const Rect area = left->rectTransform(left->getHitRect(HighZone), left->getPosition());
        EXPECT_TRUE(300 >= area.left() + 19.9f && 300 <= area.right() - 19.9f) << from;
    }
    EXPECT_EQ(getLineName(l_lowHit2_easy) + getLineName(HitLineType(18)), "l_lowHit2_easynoneHit");

    AnimationFrameCounter counter(*left->avatar);
    counter.updateAniation();
    EXPECT_EQ(counter.getCurAnimationFrame(), 1);
    counter.playAnimationFromFrame(1, GameAnimationType::ShowWin, true);
    EXPECT_TRUE(counter.getCurAnimationFrame() == 0 && counter.getIsLoopAnimation());
    EXPECT_EQ(left->avatar->getCurrentType(), GameAnimationType::ShowWin);
}
