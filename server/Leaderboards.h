#pragma once

#include "server/World.h"

namespace server {

// The weekly leaderboard: teams of 25 players of one level, filled up with fake ones, ranked by the coins that they
// win in league matches. The best are promoted, the last relegated.

void addToLeaderboard(World& world, int player, int coins);
// Sends the player the result of the last season, unless the game has already confirmed it.
void sendSeasonSummary(World& world, int player);
// Called once a second: ends the season when its time is over.
void updateSeason(World& world);
void endSeason(World& world);
// Notifies the players whose rank has changed.
void sendRankChanges(World& world);
// Resumes rank notifications after a silent sign-in: the game doesn't request them again, even if the server restarted.
void resumeRankUpdates(World& world, int player);

}  // namespace server
