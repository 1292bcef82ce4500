#pragma once

#include "tests/game/HeadlessMatch.h"
#include "tests/net/ClientServerTest.h"

// Simulates the progress of a player who plays matches, wears and upgrades the best equipment, opens chests, collects
// rewards of the pass and shops, all with the game's own operations and a real server. The player watches no videos.
class Career : public ClientServerTest {
public:
    explicit Career(ScriptedPlayer::Odds odds) : odds(odds) {}

    void playDay(int matches);

    struct Summary {
        int won = 0, skipped = 0;  // matches; skipped if the player can't pay the fee
        int chests = 0;            // opened after waiting for them
        int improvements = 0;      // upgrades, and changes to better pieces
        int league = 0, coins = 0, diamonds = 0;
        int strength = 0;  // mean of the three properties
        int levels = 0;    // sum over the worn equipment
    };
    Summary today;
    // Whether all clothes, shoes and rackets have their highest level.
    bool ownsEverything() const;

private:
    void TestBody() override {}

    void startSession();
    void waitForReplies();

    void playMatch();
    int getSpareCoins() const;
    void manageAccount();
    void manageChests();
    void collectPass();
    void upgradeEquipment();
    void shop();
    bool shouldBuy(int dayOffer, int price) const;

    const ScriptedPlayer::Odds odds;
    int league = 0;  // in which the player usually plays
    int streak = 0;  // matches won, or lost, in a row
    int goal = 0;    // price of the cheapest upgrade that the player still saves for; 0 if there is none
};
