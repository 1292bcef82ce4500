#pragma once

// Checks whether the player can afford a price, and shows a tip if not.
class IapNewSystemUtil {
public:
    static bool canPayCoins(int price);
    static bool canPayDiamonds(int price);

    static void popUpTipsWhenNotEnoughCoins();
    static void popUpTipsWhenNotEnoughDiamonds();
    static void popUpTipsWhenNotEnoughPkScore();
};
