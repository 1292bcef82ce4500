/*
 * Sets up a bare match between a human on the left and a computer on the right, then checks
 * whether the computer can reach a place in time, the ratio of smashes to jump smashes, and the
 * names of strokes.
 */
#include <gtest/gtest.h>

#include "core/JsonConfig.h"
#include "dormant/match/Judgement.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"
#include "simulation/ai/AIControl.h"
#include "simulation/control/PlayerControlFactory.h"
#include "tests/game/BareMatch.h"
#include "tests/game/Trial.h"
#include "tests/support/Places.h"

TEST(Judgement, OfWhatBothPlayersCanDo) {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    ASSERT_TRUE(GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db")));
    JsonConfig::initParams();
    BareMatch match({.matchesPlayed = 7});
    const auto make = [&](PlayerControlType type, StandSide side) {
        return PlayerControlFactory::getPlayerControl(type, side, makeCharacter(20, 40, 5), match);
    };
    const RefPtr<PlayerControl> left = make(PlayerControlType::Human, LeftSide);
    const RefPtr<PlayerControl> right = make(PlayerControlType::Computer, RightSide);
    const AIControl& computer = static_cast<AIControl&>(*right);
    match.setPlayers(left, right);

    std::vector<TracePoint> flight(60, {800, 400});
    // The flight of 60 points has its contact at index 30, which limits the time the computer has.
    flight[30].contact = true;
    match.playFlight(*left, flight);
    // 20 frames are left after it has reacted.
    for (const auto& [way, misses] : {std::pair(99.0f, false), {-99.0f, false}, {101.0f, true}, {-101.0f, true}}) {
        EXPECT_EQ(checkMissOfReactFrame(computer, computer.getPosition().x + way), misses) << way;
    }

    // Without any smashes the ratio is 0 rather than a division by zero; 1 smash and 4 jump
    // smashes then give 1 / 4.
    EXPECT_EQ(smashRatio(match), 0);
    left->smashes = 1;
    left->jumpSmashes = 4;
    EXPECT_EQ(smashRatio(match), 0.25f);
    // The value 18 gives "noneHit".
    EXPECT_EQ(getLineName(l_lowHit2_easy) + getLineName(HitLineType(18)), "l_lowHit2_easynoneHit");
}
