/*
 * Checks the strokes counted for each player of an online match. The test places the shuttle and
 * calls for each hit itself, then steps the match and lets the statistics look at it after every
 * tick. The counts are compared as strings of digits, once after a won rally and once after a
 * fault.
 */
#include "dormant/match/VsStatistics.h"

#include <gtest/gtest.h>

#include "kit/Files.h"
#include "tests/game/VsBot.h"
#include "tests/support/Paths.h"

TEST(VsStatistics, CountsTheStrokesOfEachPlayer) {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    VsMatch match({3, 5}, makeRecord(), makeRecord());
    VsStatistics statistics;
    const auto play = [&](int ticks) {
        while (ticks-- > 0) {
            match.step(false);
            statistics.update(match);
        }
    };
    const auto strike = [&](StandSide side, ActType act, HitLineType line, int distance) {
        PlayerControlVs& player = match.getPlayer(side);
        // The shuttle is moved to the player, higher for a smash, so the hit doesn't depend on
        // where the last stroke sent it.
        match.birdie = {player.position.x, line == l_hightSmash ? 560 : 330};
        player.stroke = {.line = line, .distance = distance};
        match.hitBirdie(player, act);
        play(5);
    };
    // One digit each: hits, hits in the rally, smashes, smash winners, faults, and the left player's hits without
    // serves.
    const auto countsOf = [&](StandSide side) {
        const VsStatistics::Player& player = statistics.of(side);
        std::string text;
        for (const int count :
             {player.hits, player.hitsInRally, player.smashes, player.smashWinners, player.faults, player.netFrontHits})
            text += std::to_string(count);
        return text;
    };

    strike(LeftSide, ActType::LongHit, l_lowHit2_normal, 350);
    strike(RightSide, ActType::LongHit, l_highHit1_normal, 350);
    strike(LeftSide, ActType::JumpSmash, l_hightSmash, 300);
    // Long enough for the smash to land and win the point.
    play(140);
    EXPECT_EQ(match.getPoints().player, 1);
    // Left has 2 hits, both in this rally, 1 smash that won and no fault; the last digit is 1
    // because his first hit was the serve.
    EXPECT_EQ(countsOf(LeftSide) + " " + countsOf(RightSide), "221101 110000");
    play(150);
    strike(LeftSide, ActType::LongHit, l_lowHit2_normal, 350);
    strike(RightSide, ActType::ShortHit, faultHitNotPass, -20);
    // The new rally starts the second digit again: left goes from 2 to 1. His third hit is a
    // serve, so his last digit stays 1. The fifth digit shows the right player's fault.
    EXPECT_EQ(countsOf(LeftSide) + " " + countsOf(RightSide), "311101 210010");
}
