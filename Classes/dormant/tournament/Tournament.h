#pragma once

#include <functional>

#include "dormant/tournament/TournamentRules.h"
#include "kit/Sqlite.h"

// The tournament that the player is in. Its round stands in Global, and the server keeps both.
class Tournament {
public:
    static Tournament& In();

    // Draws the groups of a new one.
    void draw();
    bool isDrawn() const { return !entrants.empty(); }
    // The others play the round that the player has finished.
    void checkForContinue();
    // The player is out, or has played the final.
    bool isOver() const;
    int getPrize() const;

    // The opponent of the next round, into Global.
    void prepareOpponent() const;
    void setGameResult_network(bool win, bool quit, Score sets);
    // With the chest for how far he came.
    void end(std::function<void(bool succeeded)> done);
    // One more without the cup: after three the next draw is easier.
    static void checkSellPopUp();

    // ---- Red bags: how many come with the tournament, and the next of four that the player has not had, 0 without one
    static int getNewRedBagBlock() { return 0; }
    static int getNewRedBagBlockID();

    const tournament::Entrants& getEntrants() const { return entrants; }

private:
    friend void tournamentPreLoad(std::function<void(bool)> done);

    void saveEntrants(const char* name) const;
    void savePairs() const;

    tournament::Entrants entrants;  // nobody without a tournament
};

// From a table whose columns are called like the members: "scoreRound1" is the first round.
void initPlayerInfo(PlayerInfo& entrant, const SqliteRows& row);

// Goes on with the one that the server has kept. Belongs into the start-up as soon as there is a way to a tournament.
void tournamentPreLoad(std::function<void(bool succeeded)> done);
