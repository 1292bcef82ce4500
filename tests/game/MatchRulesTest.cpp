/*
 * Checks how scores and landing places decide rallies, sets and matches, mostly with tables of
 * inputs and expected answers. The rules are called directly with plain numbers, so no match has
 * to run. The exception is the ladder lookup, which reads a global table; its test swaps in a
 * small one and puts the packaged one back. The values sit on both sides of each limit, so a
 * comparison that is off by one fails here.
 */
#include "simulation/control/MatchRules.h"

#include <gtest/gtest.h>

#include "core/JsonConfig.h"
#include "match/CaculateTools.h"
#include "simulation/control/Match.h"

namespace {

struct Case {
    int own, others;
    bool over;
};

}  // namespace

TEST(MatchRules, SetsNeedALeadOfTwoBelowNinePoints) {
    // In sets to 5, a lead of two is needed: 5:4 goes on, 6:4 ends. Nine points end the set at any
    // lead, so 9:8 is enough. The first entry names its type so that the others can be plain
    // braces.
    for (const auto& [own, others, over] :
         {Case{4, 0, false}, {5, 3, true}, {5, 4, false}, {6, 4, true}, {8, 7, false}, {9, 8, true}}) {
        EXPECT_EQ(isSetWon(own, others, 5), over) << own << ":" << others;
    }
    EXPECT_FALSE(isSetWon(1, 0, 2147483647)) << "the points of a set must not overflow";
}

TEST(MatchRules, MatchNeedsMoreThanHalfOfTheSets) {
    // Of three sets, two are needed, by either side: 1:2 is over too.
    for (const auto& [own, others, over] : {Case{1, 0, false}, {2, 0, true}, {1, 1, false}, {1, 2, true}}) {
        EXPECT_EQ(isMatchOver(own, others, 3), over) << own << ":" << others;
    }
    EXPECT_TRUE(isMatchOver(0, 1, 1));
    EXPECT_FALSE(isMatchOver(2, 0, 5));
    EXPECT_TRUE(isMatchOver(1, 3, 5));
}

// On the right line, the shuttle is in. On the left line, the left player wins the point, but it isn't called out.
TEST(MatchRules, LandingDecidesTheRally) {
    struct Case {
        float x;
        bool leftWins, out;
    };
    // The width is 1136, so 568 is the middle and counts as the right half. A shuttle that lands
    // at 567 is in the left half and loses the point for the left player.
    for (const auto& [x, leftWins, out] : {Case{8, true, true},
                                           {9, true, false},
                                           {10, false, false},
                                           {567, false, false},
                                           {568, true, false},
                                           {1127, true, false},
                                           {1128, false, true}}) {
        const Landing landing = judgeLanding(x, 1136);
        EXPECT_EQ(landing.leftWins, leftWins) << x;
        EXPECT_EQ(landing.out, out) << x;
    }
}

TEST(MatchRules, LadderLevelsNeedTrophies) {
    // Levels count from 1: level 2 gives 50, the third value of the second row. Level 4 lies past
    // the three rows and gives 0.
    const auto packaged = std::exchange(JsonConfig::rankDatas, {{1, 8, 0}, {8, 15, 50}, {20, 20, 150}});
    EXPECT_EQ(CaculateTools::getLvlRank(2), 50);
    EXPECT_EQ(CaculateTools::getLvlRank(4), 0);
    // The table is shared, so later tests need the old one back.
    JsonConfig::rankDatas = packaged;
}

TEST(MatchRules, StakeDependsOnTheScore) {
    // The stake is the most that the next point can decide for either player, so Match goes before
    // Set. At 8:8 the next point ends the set. In a match of one set, a set point is a match
    // point. At 4:1 with sets 0:1, the player could only draw level in sets. A set that is won
    // already has nothing more at stake than a point.
    struct {
        Score points, sets;
        Stake stake;
        MatchLength length;
    } const cases[] = {
        {{0, 0}, {0, 0}, Stake::Point, {3, 5}},  {{3, 2}, {0, 0}, Stake::Point, {3, 5}},
        {{4, 0}, {0, 0}, Stake::Set, {3, 5}},    {{2, 4}, {0, 0}, Stake::Set, {3, 5}},
        {{4, 4}, {0, 0}, Stake::Point, {3, 5}},  {{5, 4}, {0, 0}, Stake::Set, {3, 5}},
        {{5, 3}, {0, 0}, Stake::Point, {3, 5}},  // won already
        {{8, 8}, {0, 0}, Stake::Set, {3, 5}},    {{9, 8}, {0, 0}, Stake::Point, {3, 5}},
        {{4, 1}, {1, 0}, Stake::Match, {3, 5}},  {{4, 1}, {0, 1}, Stake::Set, {3, 5}},
        {{1, 4}, {0, 1}, Stake::Match, {3, 5}},  {{1, 4}, {1, 1}, Stake::Match, {3, 5}},
        {{8, 8}, {1, 0}, Stake::Match, {3, 5}},  {{4, 3}, {0, 0}, Stake::Match, {1, 5}},
        {{4, 3}, {0, 0}, Stake::Point, {3, 11}}, {{10, 3}, {0, 0}, Stake::Set, {3, 11}},
    };
    for (const auto& [points, sets, stake, length] : cases) {
        EXPECT_EQ(getStake(points, sets, length), stake)
            << points.player << ":" << points.opponent << ", sets " << sets.player << ":" << sets.opponent << ", "
            << length.sets << " sets to " << length.points;
    }
}
