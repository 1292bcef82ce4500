#pragma once

class GameOverLayer;

class CaculateTools {
public:
    // Trophies required for a ladder level, counted from 1; 0 if there is no such level.
    static int getLvlRank(int level);

    // ---- Settlement of a finished match, by mode (in settlement/): grants the rewards and lists them on the result
    // screen. All changes join the caller's batch: the server applies all of them or none.
    static void gameOverVsMatch(bool win, GameOverLayer& screen);  // in a league
    static void gameOverVsFriend(bool win, GameOverLayer& screen);
    static void gameOverWorldCup(bool win, GameOverLayer& screen);
    static void gameOverStory(bool win, GameOverLayer& screen);  // in the cup
    static void gameOverBomb(bool win, GameOverLayer& screen);
    static void gameOverSkinActivity(bool win, GameOverLayer& screen);

    // Count a match and its streaks: the first for leagues, cup and skin event, the second for bombs and world cup.
    static void matchOverStatics(bool win);
    static void otherModeGameOverStatiscs(bool win);
};
