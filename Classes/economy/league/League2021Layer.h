#pragma once

#include <functional>

#include "economy/league/LeagueRules.h"

// The player's way through the leagues. Which one he plays in is his own choice among those that his cups have opened;
// the highest of them is his rank level, by which opponents, chests and prices go everywhere.
class League2021Layer {
public:
    // The leagues, read from the package when they are first needed.
    static const std::vector<LeagueItem>& loadJsonConfigIfEmpty();

    // From 0. It rises when the server has confirmed it, and never falls.
    static int getRankLevel();
    // The highest league that he may enter. Old accounts have the cups for more than their rank level.
    static int getMaxUnlock();
    // A text.
    static int getRankLevelTitle();
    // The cups that open a league.
    static int getRankLevelCup(int index);
    static int getTotalCup();
    // The most that he has ever had.
    static int getMostCups();
    static Trophies getReceiveList();

    // ---- The league that he has chosen
    static int getClickIndex();
    static void setClickIndex(int index);
    static const LeagueItem& getLeagueData();
    // What a match there brings.
    static int getTrophyCnt(bool win);
    static int getStarCnt(bool win);
    // A reward chest: the ordinary one, or one by chance.
    static int getChestRid(bool base);
    // After a match. `done` hears of the trophies, and again of all that belongs to them.
    static void changeTrophy(int delta, const std::function<void(bool)>& done);

    // For developers: as if he had won so many cups.
    static void reSetRank(int total);

private:
    static void save(const Trophies& trophies, const std::function<void(bool)>& done);
};
