#pragma once

struct IAPPacks;

// Offers outside of the shop that depend on the player's last matches.
class PackOffers {
public:
    static PackOffers& In();

    // ---- The pack of the league unlocked last, for a limited time
    static void setShowIAPPack(int league);
    // Null when none is offered.
    static const IAPPacks* getRankPack();
    static int getSecondsLeft();

    // ---- Offers that open with the next main menu
    bool showGoldPack = false;    // after a lost league match
    bool isTryingRacket = false;  // after a training match with the starter pack's racket
};
