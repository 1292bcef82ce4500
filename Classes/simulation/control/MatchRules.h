#pragma once

// The scoring of a match, as plain functions.

struct MatchLength {
    int sets = 3;
    int points = 5;  // needed to win a set, with a lead of two
    bool operator==(const MatchLength&) const = default;
};

// A set also ends without a lead of two, at four points above the target.
bool isSetWon(int own, int others, int target);
// True when one of the players has won more than half of the sets.
bool isMatchOver(int playerSets, int opponentSets, int setsPerMatch);

// The most that the next rally can decide.
enum class Stake { Point, Set, Match };
struct Score {
    int player, opponent;
};
Stake getStake(Score points, Score sets, const MatchLength& length);

struct Landing {
    bool leftWins;
    bool out;
};
// Decides a rally by the landing place alone, whoever struck the shuttle.
Landing judgeLanding(float x, float courtWidth);

// Coins for a smashed gold pig: each hit of a combo adds 10 %, from the sixth on they pay double.
int getPigCoins(int baseCoins, int combo);
