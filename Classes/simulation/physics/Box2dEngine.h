#pragma once

#include <map>

#include "simulation/physics/Flight.h"

// The shuttles of a match and their flights. A hit's flight is known to its end as soon as it is struck; the match
// replays it, one point a step.
class Box2dEngine {
public:
    // The net stands in the middle of the screen; in online matches at 568, so that both players have the same court.
    explicit Box2dEngine(float netX);

    // Ids start at 1.
    int createOneBirdie(bool fastFallDrag);
    void setTraceType(int id, bool fastFallDrag) { traces[id].fastFallDrag = fastFallDrag; }

    // Impulse in kg m/s, position in pixels. An id that isn't a shuttle's does nothing.
    void applyHit(int id, Vec2 impulse, Vec2 position, float stepTime);
    // A flight that concerns no rally.
    Trace tryHit(Vec2 impulse, Vec2 position, float stepTime) const;

    std::map<int, Trace> traces;

private:
    const float netX;
    const PhysicsShape shuttle;
    int lastId = 0;
};
