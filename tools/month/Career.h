#pragma once

#include "tests/game/BareMatch.h"
#include "tests/net/Online.h"

// How somebody plays, and what he does with what he wins: he wears the best that he has, improves it, opens chests,
// collects from his pass and shops, all with the game's own operations and a real server. He watches no videos, and
// pays with nothing but what he has won.
class Career : public Online {
public:
    explicit Career(ScriptedPlayer::Odds hand) : hand(hand) {}

    void playDay(int matches);

    struct Summary {
        int won = 0, skipped = 0;  // matches; without coins for the fee there is none
        int chests = 0;
        int improved = 0;  // levels and better pieces
        int league = 0, coins = 0, diamonds = 0;
        int strength = 0;  // the mean of his three properties
        int levels = 0;    // of what he wears, all together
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
    int league = 0;  // in which he feels at home
    int streak = 0;  // matches won, or lost, in a row
    int goal = 0;    // the coins that he saves for his next improvement
};
