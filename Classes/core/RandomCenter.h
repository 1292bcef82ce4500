#pragma once

#include <array>
#include <span>
#include <vector>

// Deterministic random numbers: a shuffled table of 0 to 29, which each event reads with its own cursor. Cursors cycle
// through the first 29 entries. Each match has its own instance; a copy draws the same numbers again.
class RandomCenter {
public:
    static constexpr int tableSize = 30;
    static constexpr int sharedSeed = 5;

    // For random choices outside of matches, such as the next opponent.
    static RandomCenter& In();
    RandomCenter() { reset(sharedSeed); }

    // Starts a new match with only event 0. The same seed gives the same table on both devices of an online match.
    void clearEvent(int seed);
    // Sets the number of valid entries, which clearEvent() resets to 0. The others read as 0.
    void setInitialedIndex(int count) { validCount = count; }

    // Adds an event whose cursor starts at this entry. Returns its id, which counts from 1 in each match.
    int addEvent(int start);
    // 0 to 29, or 0 to 95 when scaled. An unknown event draws as event 0.
    int getRandOfEvent(int event, bool scaled);
    // From 0 up to, but not including, 1.
    float getRandO_1(int event) { return getRandOfEvent(event, false) / 30.0f; }
    // From -1 up to, but not including, 1.
    float getRand_Mus_1_1() { return (getRandOfEvent(0, false) - 15) / 15.0f; }

    int getRandEventIndex(int event) const { return isEvent(event) ? cursors[event] : 0; }

    bool operator==(const RandomCenter&) const = default;

protected:
    void reset(int seed);
    bool isEvent(int event) const { return event >= 0 && event < int(cursors.size()); }

    std::array<int, tableSize> table;
    int validCount;
    std::vector<int> cursors;  // by event
};

// Shuffles with the generator below: the same seed gives the same order on every device.
void getRandomArray_inner(std::span<int> values, int seed);
// The next random number, between `from` and 1.
float getSeedRandom(int from);
