/*
 * Tests the league arithmetic: storing trophies as text, spreading a total over the leagues,
 * applying wins and losses, unlocking leagues and drawing chests. Most cases run on an artificial
 * set of leagues with round limits, so that expected values can be worked out by hand.
 */
#include "economy/league/LeagueRules.h"

#include <gtest/gtest.h>

#include "NetSystem/store/NumberList.h"

namespace {

// Each league holds 100 trophies, and unlocks at 50 trophies more than the one before.
std::vector<LeagueItem> leagues() {
    std::vector<LeagueItem> all(leagueCount);
    for (int i = 0; i < int(leagueCount); ++i) {
        all[size_t(i)].endTrophyCnt = 100;
        all[size_t(i)].unLockTrophyCnt = 50 * i;
    }
    return all;
}

}  // namespace

TEST(LeagueRules, TrophiesSurviveConversionToText) {
    const Trophies trophies = {100, 42, 7};
    EXPECT_EQ(toText(trophies), ",100,42,7,0,0,0,0,0,0,0");
    EXPECT_EQ(trophiesFromText(toText(trophies)), trophies);
    // Too few and too many numbers are both refused, rather than filled up or cut.
    for (const char* damaged : {"", ",1,2,3", ",1,2,3,4,5,6,7,8,9,10,11"}) EXPECT_FALSE(trophiesFromText(damaged));
}

TEST(LeagueRules, TrophiesFillTheLowestLeaguesFirst) {
    EXPECT_EQ(distributeTrophies(0, leagues()), Trophies{});
    EXPECT_EQ(distributeTrophies(230, leagues()), (Trophies{100, 100, 30}));
    // Ten leagues of 100 hold 1000, and the surplus is dropped.
    EXPECT_EQ(countTrophies(distributeTrophies(5000, leagues())), 1000);
}

TEST(LeagueRules, TrophiesStayWithinTheLeaguesLimits) {
    const struct {
        // Results are held between 0 and 100: 3 - 5 gives 0, and 90 + 20 gives 100.
        int before, delta, after;
    } cases[] = {{0, -5, 0}, {3, -5, 0}, {50, -5, 45}, {50, 0, 50}, {90, 20, 100}, {100, 20, 100}};
    for (const auto& [before, delta, after] : cases) {
        EXPECT_EQ(addTrophies(before, delta, leagues()[0]), after) << before << " trophies, change " << delta;
    }
}

TEST(LeagueRules, TrophiesUnlockLeagues) {
    const struct {
        // League 2 needs 100 trophies and league 3 needs 150, so 149 opens league 2. An unlocked
        // league stays open when the trophies drop: 20 trophies with league 3 unlocked still give
        // 3.
        int trophies, unlocked, expected;
    } cases[] = {{49, 0, 0}, {50, 0, 1}, {149, 0, 2}, {149, 1, 2}, {20, 3, 3}, {9999, 0, 9}, {9999, 9, 9}};
    for (const auto& [trophies, unlocked, expected] : cases) {
        EXPECT_EQ(getOpenLeague(trophies, unlocked, leagues()), expected)
            << trophies << " trophies, league " << unlocked;
    }
}

TEST(LeagueRules, ChestsAreDrawnByWeight) {
    LeagueItem league;
    league.baseChest = 1;
    EXPECT_EQ(pickChest(league, 0), 1);
    league.randChest = "3x40_4x50";
    // Weights add up in order: chest 3 takes the dice up to 40, chest 4 the next 50 up to 90, and
    // 95 lies beyond both and falls back to the base chest.
    for (const auto& [dice, chest] : {std::pair(0, 3), {40, 3}, {43, 4}, {90, 4}, {95, 1}}) {
        EXPECT_EQ(pickChest(league, dice), chest) << dice;
    }
}
