#pragma once

// Checks whether the player can afford something, and shows a tip if not.
class IapNewSystemUtil {
public:
    // False when the balance is too low; then the tip is shown.
    static bool canPayCoins(int price);
    static bool canPayDiamonds(int price);

    static void popUpTipsWhenNotEnoughCoins();
    static void popUpTipsWhenNotEnoughDiamonds();
    static void popUpTipsWhenNotEnoughPkScore();
};
