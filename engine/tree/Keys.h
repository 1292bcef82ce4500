#pragma once

#include <algorithm>
#include <vector>

#include "engine/tree/Ease.h"

// The two keys around a frame, and how much of the way between them is done there. Before the first key and after the
// last one they are the same.
template <class Key> struct KeyPair {
    const Key &before, &after;
    float share;

    float mix(float from, float to) const { return from + (to - from) * share; }
};

// Keys have a `frame`, by which they are sorted, and a `way` that leads to the next one.
template <class Key> KeyPair<Key> keysAt(const std::vector<Key>& keys, double frame) {
    const auto next = std::ranges::upper_bound(keys, frame, {}, &Key::frame);
    if (next == keys.begin()) return {*next, *next, 0};
    const Key& before = next[-1];
    if (next == keys.end()) return {before, before, 0};
    const double start = before.frame;  // in a damaged file, farther away than an int can tell
    return {before, *next, before.way(float((frame - start) / (next->frame - start)))};
}
