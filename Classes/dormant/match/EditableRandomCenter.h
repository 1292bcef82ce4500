#pragma once

#include "core/RandomCenter.h"

// A RandomCenter whose table and cursors can be changed.
class EditableRandomCenter : public RandomCenter {
public:
    void setRandEventIndex(int event, int cursor) {
        if (isEvent(event)) cursors[size_t(event)] = cursor;
    }
    // Entries of the table. Outside of it, reads return 0 and writes do nothing.
    int getRandInt(int index) const { return isEntry(index) ? table[size_t(index)] : 0; }
    void setRandInt(int index, int value) {
        if (isEntry(index)) table[size_t(index)] = value;
    }

private:
    static bool isEntry(int index) { return index >= 0 && index < tableSize; }
};
