#pragma once

#include "server/World.h"

namespace server {

// The weekly leaderboard: players of one level compete in a team of 25, filled up with names of ours, for the coins
// that they win in league matches. The best rise a level, the last fall.

void addToLeaderboard(World& world, int player, int coins);
// Tells him how his last season ended, as long as he hasn't taken note of it.
void tellSummary(World& world, int player);
// Once a second: ends the season when its time is over.
void runSeason(World& world);
void endSeason(World& world);
// Players whose place has changed hear of it.
void tellRanks(World& world);
// A game asks for its place once, and may have asked a server that has ended since.
void resumeRanks(World& world, int player);

}  // namespace server
