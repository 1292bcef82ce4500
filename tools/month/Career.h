#pragma once

#include "tests/game/BareMatch.h"
#include "tests/net/Online.h"

// Simulates the progress of a player: he plays matches, wears and upgrades his best equipment, opens chests, collects
// rewards of the pass and shops, all with the game's own operations and a real server. He watches no videos, and spends
// only what he has won.
class Career : public Online {
public:
    explicit Career(ScriptedPlayer::Odds hand) : hand(hand) {}

    void playDay(int matches);

    struct Summary {
        int won = 0, skipped = 0;  // matches; skipped if the fee is too high
        int chests = 0;
        int improved = 0;  // upgrades, and better pieces put on
        int league = 0, coins = 0, diamonds = 0;
        int strength = 0;  // mean of the three properties
        int levels = 0;    // sum over the worn equipment
    };
    Summary today;
    // Nothing is left to be won or improved.
    bool hasEverything() const;

private:
    void TestBody() override {}

    void begin();
    void untilAnswered();

    void playMatch();
    int getSpare() const;
    void tend();
    void tendChests();
    void collectPass();
    void improve();
    void shop();
    bool wants(int dayOffer, int price) const;

    const ScriptedPlayer::Odds hand;
    int league = 0;  // in which he usually plays
    int streak = 0;  // matches won, or lost, in a row
    int goal = 0;    // coins saved for the next upgrade
};
