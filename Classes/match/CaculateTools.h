#pragma once

class GameOverLayer;

class CaculateTools {
public:
    // Trophies required for a ladder level, counted from 1; 0 if there is no such level.
    static int getLvlRank(int level);

    // ---- Settlement of a finished match, by mode (in settlement/): grants the rewards and lists them on the result
    // screen. All changes join the caller's batch.
    static void gameOverVsMatch(bool win, GameOverLayer& screen);  // in a league
    static void gameOverVsFriend(bool win, GameOverLayer& screen);
    static void gameOverWorldCup(bool win, GameOverLayer& screen);
    static void gameOverStory(bool win, GameOverLayer& screen);  // in the cup
    static void gameOverBomb(bool win, GameOverLayer& screen);
    static void gameOverSkinActivity(bool win, GameOverLayer& screen);

    // Counts a match of a league, the cup or a skin event, and its streaks.
    static void matchOverStatics(bool win);
    // The same for bombs and world cup, which only count as games.
    static void otherModeGameOverStatiscs(bool win);
};
