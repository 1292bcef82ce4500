/*
 * Deals numbers from a shuffled table, so that equal seeds and equal calls give equal results.
 * Events read the same table, each through its own cursor. Shuffling restarts the file's shared
 * seed, so the order follows from the seed and the table's previous content.
 */
#include "simulation/control/RandomCenter.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numeric>
#include <utility>

#include "kit/Log.h"

namespace {

int64_t lastSeed = 0;

}  // namespace

// The product is rounded to float before the sum: both devices have to get the same order.
float getSeedRandom(int from) {
    lastSeed = (lastSeed * 9301 + 49297) % 233280;
    const float share = float(lastSeed / 233280.0);
    const float reach = float(1 - from) * share;
    return reach + float(from);
}

void getRandomArray_inner(std::span<int> values, int seed) {
    lastSeed = seed;
    for (int i = 0; i < int(values.size()); ++i) {
        const int other = int(std::floor(getSeedRandom(i)));
        std::swap(values[i], values[other]);
    }
}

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

void RandomCenter::shuffle() { getRandomArray_inner(table, 5); }

void RandomCenter::clearEvent(bool online) {
    const int cursor = online ? 0 : getRandEventIndex(0);
    cursors.clear();
    nextEvent = 0;
    liveCount = 0;
    // Online the table is put in order first, so its shuffle doesn't depend on earlier matches.
    // Offline the last order is shuffled further, and event 0 goes on from its old cursor.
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
    // An unknown event shares the cursor of event 0 and moves it on.
    int& cursor = found == cursors.end() ? cursors[0] : found->second;

    const bool live = cursor >= 0 && cursor < std::min(liveCount, tableSize);
    // Beyond liveCount the result is 0 and the cursor stays.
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
