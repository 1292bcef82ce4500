#pragma once

#include <functional>

#include "dormant/tournament/TournamentRules.h"
#include "kit/Sqlite.h"

// The player's current tournament with its 32 entrants. Global has its round; the server stores both.
class Tournament {
public:
    static Tournament& In();

    // Starts a tournament and draws its groups.
    void draw();
    bool isDrawn() const { return !entrants.empty(); }
    // Simulates the other matches of the round that the player has finished, and saves the results.
    void checkForContinue();
    // Whether the player is out or has played the final.
    bool isOver() const;
    int getPrize() const;

    // Sets the opponent of the next round in Global.
    void prepareOpponent() const;
    void setGameResult_network(bool win, bool quit, Score sets);
    // Ends the tournament and grants the chest that the player has won.
    void end(std::function<void(bool succeeded)> done);
    // Counts a tournament that the player hasn't won. After three of them, the next draw is easier.
    static void checkSellPopUp();

    // ---- Red envelopes
    // Number of red envelopes in a tournament: none.
    static int getNewRedBagBlock() { return 0; }
    // Takes the next red envelope and returns its id, 1 to 4; 0 when all have been taken.
    static int getNewRedBagBlockID();

    const tournament::Entrants& getEntrants() const { return entrants; }

private:
    friend void tournamentPreLoad(std::function<void(bool)> done);

    void saveEntrants(const char* name) const;
    void savePairs() const;

    tournament::Entrants entrants;  // empty without a tournament
};

// Reads an entrant from a row whose columns are named like the members; "scoreRound1" is the first round.
void initPlayerInfo(PlayerInfo& entrant, const SqliteRows& row);

// Loads the tournament stored on the server. Call it at start-up as soon as the game offers tournaments.
void tournamentPreLoad(std::function<void(bool succeeded)> done);
