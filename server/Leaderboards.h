#pragma once

#include "server/World.h"

namespace server {

// The weekly leaderboard: teams of 25 players of one level, filled up with fake ones, ranked by the coins that they
// win in league matches. The best are promoted, the last relegated.

void addToLeaderboard(World& world, int player, int coins);
// Sends the player the result of the last season, if there is one that the game hasn't confirmed yet.
void sendSeasonSummary(World& world, int player);
// Called once a second: ends the season when its time is over.
void updateSeason(World& world);
void endSeason(World& world);
// Notifies online players whose rank isn't the one that their game shows.
void sendRankChanges(World& world);
// Resumes rank notifications after a silent sign-in: the game doesn't request them again, even if the server restarted.
void resumeRankUpdates(World& world, int player);

}  // namespace server
