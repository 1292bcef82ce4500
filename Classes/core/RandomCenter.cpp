/*
 * Shuffles number tables with a small generator of its own, and deals them out to events. A reset
 * fills the table with 0 to 29, shuffles it by the seed and leaves only event 0.
 */
#include "core/RandomCenter.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numeric>
#include <string>
#include <utility>

#include "kit/Log.h"

namespace {

// Shared by all callers: each shuffle, and so each reset, restarts the sequence of
// getSeedRandom().
int64_t lastSeed = 0;

}  // namespace

// Rounds the product to float before the sum, so that both devices get the same order.
float getSeedRandom(int from) {
    // The product can reach about 2.17 billion, too much for a 32-bit int, hence the 64-bit seed.
    lastSeed = (lastSeed * 9301 + 49297) % 233280;
    const float share = float(lastSeed / 233280.0);
    const float offset = float(1 - from) * share;
    return offset + float(from);
}

void getRandomArray_inner(std::span<int> values, int seed) {
    lastSeed = seed;
    for (int i = 0; i < int(values.size()); ++i) {
        // Never beyond i, so the index stays in range. For i = 3 and a share of 0.41, 3 - 2 * 0.41
        // = 2.18 gives place 2.
        const int other = int(std::floor(getSeedRandom(i)));
        std::swap(values[i], values[other]);
    }
}

RandomCenter& RandomCenter::In() {
    static RandomCenter center;
    return center;
}

void RandomCenter::reset(int seed) {
    std::iota(table.begin(), table.end(), 0);
    getRandomArray_inner(table, seed);
    // Until setInitialedIndex() is called, each draw gives 0.
    validCount = 0;
    cursors = {0};
}

void RandomCenter::clearEvent(int seed) {
    reset(seed);
    std::string order;
    for (const int number : table) order += " " + std::to_string(number);
    Log::info("randNumHundred%s", order.c_str());
}

int RandomCenter::addEvent(int start) {
    cursors.push_back(start);
    return int(cursors.size()) - 1;
}

int RandomCenter::getRandOfEvent(int event, bool scaled) {
    int& cursor = cursors[isEvent(event) ? event : 0];
    const bool isValid = cursor >= 0 && cursor < std::min(validCount, tableSize);
    // A draw outside the valid entries gives 0 and leaves the cursor where it is, so it continues
    // there once more entries are valid.
    const int value = isValid ? table[cursor++] : 0;
    if (cursor >= tableSize - 1) cursor = 0;
    return scaled ? int(float(value) * 3.3f) : value;
}
