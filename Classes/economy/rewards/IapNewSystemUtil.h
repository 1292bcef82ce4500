#pragma once

// Tells the player that he can't afford something: one tip in the middle of the screen at a time.
class IapNewSystemUtil {
public:
    // Whether he has as much. If not, he is told.
    static bool canPayCoins(int price);
    static bool canPayDiamonds(int price);

    static void popUpTipsWhenNotEnoughCoins();
    static void popUpTipsWhenNotEnoughDiamonds();
    static void popUpTipsWhenNotEnoughPkScore();
};
