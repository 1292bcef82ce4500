#include <gtest/gtest.h>

#include "match/MatchRules.h"

// What is at stake before the next rally, in a match of three sets to five points unless told otherwise.
TEST(MatchRules, Stake) {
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
            << points.player << ":" << points.opponent << ", sets " << sets.player << ":" << sets.opponent;
    }
}
