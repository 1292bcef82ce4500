#pragma once

#include "server/World.h"

namespace server {

// The weekly leaderboard: teams of 25 players of one level, filled up with made-up ones, ranked by the coins that they
// win in league matches. The best are promoted, the last relegated.

void addToLeaderboard(World& world, int player, int coins);
// Sends the player the result of the last season, unless the game has already confirmed it.
void tellSummary(World& world, int player);
// Called once a second: ends the season when its time is over.
void runSeason(World& world);
void endSeason(World& world);
// Notifies players whose rank has changed.
void tellRanks(World& world);
// Resumes rank notifications after a silent sign-in: the game requests them once, maybe before the server's restart.
void resumeRanks(World& world, int player);

}  // namespace server
