#pragma once

class GameOverLayer;

class CaculateTools {
public:
    // The trophies that reach a level of the ladder, which counts from 1; 0 for none.
    static int getLvlRank(int level);

    // ---- What a finished match changes for the player, by its mode, in settlement/. Whatever it brings is listed on
    // the result screen. All of it joins the caller's batch, so the server takes a match whole or not at all.
    static void gameOverVsMatch(bool win, GameOverLayer& screen);  // in a league
    static void gameOverVsFriend(bool win, GameOverLayer& screen);
    static void gameOverWorldCup(bool win, GameOverLayer& screen);
    static void gameOverStory(bool win, GameOverLayer& screen);  // in the cup
    static void gameOverBomb(bool win, GameOverLayer& screen);
    static void gameOverSkinActivity(bool win, GameOverLayer& screen);

    // Each of them counts the match first: those of leagues, cup and skin event with one, all others with the other.
    static void matchOverStatics(bool win);
    static void otherModeGameOverStatiscs(bool win);
};
