#pragma once

#include <string>

// A computer opponent in a cup or an event. Its attributes and playing style are those of an opponent of the given
// rank.
struct Challenger {
    static constexpr int opponentsPerRank = 7;

    std::string nick;
    bool male = true;
    int rank = 1;
    int index = 0;  // within the rank
    int head = 0;   // equipment indexes of headwear and suit; the rest is random
    int suit = 0;
};
