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

    // ---- What the next main menu offers
    bool showGoldPack = false;  // a league match was lost
    bool triesRacket = false;   // the player is trying the starter pack's racket
};
