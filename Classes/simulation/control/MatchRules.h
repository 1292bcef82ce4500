#pragma once

// The scoring of a match, as plain functions.

struct MatchLength {
    int sets = 3;
    int points = 5;  // that win a set, with a lead of two
    bool operator==(const MatchLength&) const = default;
};

// A long set ends with the fourth point after the target, whatever the lead.
bool isSetWon(int own, int others, int target);
// Somebody has won more than half of them.
bool isMatchOver(int setsOfOne, int setsOfOther, int setsPerMatch);

// What the next rally may decide.
enum class Stake { Point, Set, Match };
struct Score {
    int player, opponent;
};
Stake getStake(Score points, Score sets, const MatchLength& length);

struct Landing {
    bool leftWins;
    bool out;
};
// Where the shuttle came down decides the rally, whoever struck it.
Landing judgeLanding(float x, float courtWidth);

// What a smashed pig is worth: every hit in a row adds a tenth, the sixth and all after it count double.
int getPigCoins(int worth, int combo);
