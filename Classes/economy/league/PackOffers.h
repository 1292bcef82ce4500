#pragma once

struct IAPPacks;

// What the player is offered beside the shop, because of how his last matches went.
class PackOffers {
public:
    static PackOffers& In();

    // ---- The pack of the league that has opened last, for some days
    static void setShowIAPPack(int league);
    // Null when none is offered.
    static const IAPPacks* getRankPack();
    static int getSecondsLeft();

    // ---- Until the next menu
    bool showGoldPack = false;  // a league match was lost
    bool triesRacket = false;   // the match lends that of the starter pack
};
