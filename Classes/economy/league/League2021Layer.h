#pragma once

#include <functional>

#include "economy/league/LeagueRules.h"

// The player's progress in the leagues. The total of his trophies unlocks leagues, and he chooses one of them to play
// in. The highest unlocked one, the rank level, sets the rewards in the rest of the game.
class League2021Layer {
public:
    // The leagues, read from the package when they are first needed.
    static const std::vector<LeagueItem>& loadJsonConfigIfEmpty();

    // Counts from 0. Lost trophies don't lower it. A new level counts once the server has confirmed it.
    static int getRankLevel();
    // The highest league that the player may enter. On old accounts it can be above the rank level.
    static int getMaxUnlock();
    // Text id of the league's name.
    static int getRankLevelTitle();
    // The trophies that unlock a league.
    static int getRankLevelCup(int index);
    // The player's trophies in all leagues.
    static int getTotalCup();
    // The most trophies that the player has ever had.
    static int getMostTrophies();
    // The player's trophies by league.
    static Trophies getReceiveList();

    // ---- The league that the player has chosen
    static int getClickIndex();
    static void setClickIndex(int index);
    static const LeagueItem& getLeagueData();
    // The trophies that a match in this league adds; 0 or less after a defeat.
    static int getTrophyCnt(bool win);
    // The stars that a match earns for the monthly pass.
    static int getStarCnt(bool win);
    // The id of a reward chest: the league's base chest, or a random one.
    static int getChestRid(bool base);
    // Adds trophies after a match, or takes them. `done` runs twice: for the trophies, then for the whole batch.
    static void changeTrophy(int delta, const std::function<void(bool)>& done);

    // For debugging: sets the player's trophies.
    static void reSetRank(int total);

private:
    static void save(const Trophies& trophies, const std::function<void(bool)>& done);
};
