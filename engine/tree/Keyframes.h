#pragma once

#include <algorithm>
#include <vector>

#include "engine/tree/Ease.h"

// The keyframes before and after a frame, and the eased progress between them. Before the first keyframe and after the
// last one, both are the same.
template <class Key> struct KeyframePair {
    const Key &before, &after;
    float progress;

    float mix(float from, float to) const { return from + (to - from) * progress; }
};

// `keys` mustn't be empty, and must be sorted by `frame`; `easing` is the curve to the next key.
template <class Key> KeyframePair<Key> keyframesAt(const std::vector<Key>& keys, double frame) {
    const auto next = std::ranges::upper_bound(keys, frame, {}, &Key::frame);
    if (next == keys.begin()) return {*next, *next, 0};
    const Key& before = next[-1];
    if (next == keys.end()) return {before, before, 0};
    const double start = before.frame;  // in a damaged file, the distance can exceed an int
    return {before, *next, before.easing(float((frame - start) / (next->frame - start)))};
}
