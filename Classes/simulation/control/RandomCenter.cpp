#include "simulation/control/RandomCenter.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numeric>
#include <utility>

#include "kit/Log.h"

RandomCenter& RandomCenter::In() {
    static RandomCenter center;
    return center;
}

RandomCenter::RandomCenter() {
    reset();
    addEvent(0);
}

void RandomCenter::reset() {
    std::iota(table.begin(), table.end(), 0);
    shuffle();
}

// The products are rounded to float one by one: both devices have to get the same order.
void RandomCenter::shuffle() {
    int64_t seed = 5;
    for (int i = 0; i < tableSize; ++i) {
        seed = (seed * 9301 + 49297) % 233280;
        const float share = float(seed / 233280.0);
        const float reach = float(1 - i) * share;
        const int other = int(std::floor(reach + float(i)));
        std::swap(table[i], table[other]);
    }
}

void RandomCenter::clearEvent(bool online) {
    const int cursor = online ? 0 : getRandEventIndex(0);
    cursors.clear();
    nextEvent = 0;
    liveCount = 0;
    online ? reset() : shuffle();
    addEvent(cursor);
    for (int number : table) Log::info("randNumHundred %d", number);
}

int RandomCenter::addEvent(int start) {
    cursors.emplace(nextEvent, start);
    return nextEvent++;
}

int RandomCenter::getRandOfEvent(int event, bool scaled) {
    const auto found = cursors.find(event);
    int& cursor = found == cursors.end() ? cursors[0] : found->second;

    const bool live = cursor >= 0 && cursor < std::min(liveCount, tableSize);
    const int value = live ? table[cursor++] : 0;
    if (cursor >= tableSize - 1) cursor = 0;
    return scaled ? int(float(value) * 3.3f) : value;
}

int RandomCenter::getRandEventIndex(int event) const {
    const auto found = cursors.find(event);
    return found == cursors.end() ? 0 : found->second;
}

void RandomCenter::setRandEventIndex(int event, int cursor) {
    const auto found = cursors.find(event);
    if (found != cursors.end()) found->second = cursor;
}
