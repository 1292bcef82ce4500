#pragma once

// Tells the player that he can't afford something: one tip in the middle of the screen at a time.
class IapNewSystemUtil {
public:
    static void popUpTipsWhenNotEnoughCoins();
    static void popUpTipsWhenNotEnoughDiamonds();
    static void popUpTipsWhenNotEnoughPkScore();
};
