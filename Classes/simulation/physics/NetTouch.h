#pragma once

#include "simulation/physics/Flight.h"

// True if a shot to the right touches the net: it then loses much more speed in one step than by air drag.
inline bool touchesNet(const Trace& trace) {
    const auto& points = trace.points;
    for (size_t i = 2; i < size_t(trace.contactIndex); ++i) {
        const float before = points[i - 1].x - points[i - 2].x, after = points[i].x - points[i - 1].x;
        if (after < 0.9f * before - 0.3f) return true;
    }
    return false;
}
