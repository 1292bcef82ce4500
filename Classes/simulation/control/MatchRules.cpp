/*
 * Decides when a set or a match is won, what the next rally can decide, who wins a landing and
 * what a gold pig pays. getStake() works by asking the other rules about scores one point ahead.
 */
#include "simulation/control/MatchRules.h"

#include <algorithm>

#include "simulation/control/Court.h"

// With a target of 5, 5:3 wins and 5:4 doesn't, but 9:8 does.
bool isSetWon(int own, int others, int target) { return own - 4 >= target || (own >= target && own >= others + 2); }

bool isMatchOver(int playerSets, int opponentSets, int setsPerMatch) {
    return 2 * std::max(playerSets, opponentSets) > setsPerMatch;
}

Stake getStake(Score points, Score sets, const MatchLength& length) {
    const auto [own, others] = points;
    if (isSetWon(own, others, length.points) || isSetWon(others, own, length.points)) return Stake::Point;
    const bool playerCanWinSet = isSetWon(own + 1, others, length.points);
    const bool opponentCanWinSet = isSetWon(others + 1, own, length.points);
    // With a target of 5, 4:4 puts only a point at stake, as 5:4 wins nothing.
    if (!playerCanWinSet && !opponentCanWinSet) return Stake::Point;
    const bool endsMatch = (playerCanWinSet && isMatchOver(sets.player + 1, sets.opponent, length.sets)) ||
                           (opponentCanWinSet && isMatchOver(sets.player, sets.opponent + 1, length.sets));
    return endsMatch ? Stake::Match : Stake::Set;
}

Landing judgeLanding(float x, float courtWidth) {
    const float net = courtWidth / 2;
    if (x > net + backLine) return {.leftWins = false, .out = true};
    if (x < net - backLine) return {.leftWins = true, .out = true};
    // Exactly on the left line, the left player wins the point, but the shuttle isn't called out.
    return {.leftWins = x >= net || x == net - backLine, .out = false};
}

// Fractions are dropped: 15 coins at combo 1 pay 165 / 10 = 16.
int getPigCoins(int baseCoins, int combo) { return combo < 6 ? baseCoins * (10 + combo) / 10 : 2 * baseCoins; }
