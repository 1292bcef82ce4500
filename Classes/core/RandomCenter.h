#pragma once

#include <array>
#include <span>
#include <vector>

// Chance that can be repeated: a shuffled table of the numbers 0 to 29, which everybody reads with a cursor of his own.
// Cursors run over the first 29 entries. Each match has its own, and a copy of it draws the same again.
class RandomCenter {
public:
    static constexpr int tableSize = 30;
    static constexpr int sharedSeed = 5;

    // For what no match decides, such as who the next opponent is.
    static RandomCenter& In();
    RandomCenter() { reset(sharedSeed); }

    // A new match: only event 0 is left. The same seed gives the same table on both devices of an online match.
    void clearEvent(int seed);
    // How many entries count; the others read as 0, and right after clearEvent() that is all of them.
    void setInitialedIndex(int count) { liveCount = count; }

    // A cursor that starts at this entry; its id counts from 1 in each match.
    int addEvent(int start);
    // 0 to 29, or 0 to 95 when scaled. Without such an event, event 0 draws.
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
    int liveCount;
    std::vector<int> cursors;  // by event
};

// The chance behind the table. Every device shuffles in the same order when it starts from the same seed.
void getRandomArray_inner(std::span<int> values, int seed);
// The next number of the same sequence, between `from` and 1.
float getSeedRandom(int from);
