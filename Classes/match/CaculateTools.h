#pragma once

// The ladder of trophies: levels count from 1, and each has its own opponents.
class CaculateTools {
public:
    // The trophies that reach a level; 0 for none.
    static int getLvlRank(int level);
    static int getRankLvl(int cups);
    // Chance picks trophies that belong to the level, or an opponent who plays there.
    static int getRankBetweenLvl(int level);
    static int getAIWithRank(int cups);

    static int caculateTournamentChest(int difficulty);
    static int caculateCoin(bool win, int mode, bool flag);
    // What the statistics call the present mode.
    static const char* getGameModeString();
};
