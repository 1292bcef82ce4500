#pragma once

#include <string>

// Somebody who waits on the way through a cup or an event. His attributes and style are those of a rank's opponent.
struct Challenger {
    static constexpr int perRank = 7;

    std::string nick;
    bool male = true;
    int rank = 1;
    int index = 0;  // within the rank
    int head = 0;   // what he wears for sure, by its index; the rest is picked by chance
    int suit = 0;
};
