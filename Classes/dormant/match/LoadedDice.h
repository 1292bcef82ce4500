#pragma once

#include "core/RandomCenter.h"

// Chance that can be told what to draw.
class LoadedDice : public RandomCenter {
public:
    void setRandEventIndex(int event, int cursor) {
        if (isEvent(event)) cursors[size_t(event)] = cursor;
    }
    // The table itself; beyond its ends there are zeros, which stay.
    int getRandInt(int index) const { return isEntry(index) ? table[size_t(index)] : 0; }
    void setRandInt(int index, int value) {
        if (isEntry(index)) table[size_t(index)] = value;
    }

private:
    static bool isEntry(int index) { return index >= 0 && index < tableSize; }
};
