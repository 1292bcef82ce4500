#pragma once

#include <algorithm>
#include <vector>

#include "engine/tree/Ease.h"

// The keyframes before and after a frame, and the eased progress between them. Before the first keyframe and after the
// last one, both are the same.
template <class Key> struct KeyPair {
    const Key &before, &after;
    float share;

    float mix(float from, float to) const { return from + (to - from) * share; }
};

// Keys are sorted by their `frame`; `way` is the easing curve to the next one.
template <class Key> KeyPair<Key> keysAt(const std::vector<Key>& keys, double frame) {
    const auto next = std::ranges::upper_bound(keys, frame, {}, &Key::frame);
    if (next == keys.begin()) return {*next, *next, 0};
    const Key& before = next[-1];
    if (next == keys.end()) return {before, before, 0};
    const double start = before.frame;  // in a damaged file, the distance can exceed an int
    return {before, *next, before.way(float((frame - start) / (next->frame - start)))};
}
