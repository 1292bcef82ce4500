// What the menu and its pages could do besides.

#include <algorithm>
#include <array>
#include <utility>

#include "dormant/gameutils/SpareGates.h"
#include "tests/journeys/WholeGame.h"

namespace {

class MenuSpares : public WholeGame {
protected:
    MenuSpares() { enterGame(); }
};

}  // namespace

TEST_F(MenuSpares, GatesOpenWithMatchesAndLeagues) {
    const SpareGate gates[] = {
        christmas2019,      champPkgSystem,   localNetVersusSystem, tutorialMiddleHit,
        tutorialQualityHit, tournamentSystem, worldCupSystem,       levelActivity_SpringFestival2020};
    // Each row holds the matches played, the unlocked league and how many of the eight gates are
    // then open. Without a match but with league 2 there are 6, and with one match and no league
    // only 2, so both values count. A new gate in the list changes these numbers.
    for (const auto& [matches, league, open] : {std::array{0, 2, 6}, {1, 0, 2}, {1, 1, 4}}) {
        server->setValues(player, R"({"totalGameV3X":)" + std::to_string(matches) + R"(,"LeagueTrophyUNLOCK":)" +
                                      std::to_string(league) + "}");
        // The gates are asked only after a new entry, which loads the values just set on the
        // server.
        enterAgain();
        EXPECT_EQ(std::ranges::count_if(gates, &SpareGate::isOpen), open) << matches << " " << league;
    }
}
