#pragma once

#include <map>

#include "simulation/physics/Flight.h"

// The shuttles of a match and their flights. A hit is simulated to the end of its flight at once; the match then
// replays it, one point a step.
class Box2dEngine {
public:
    // The net stands in the middle of the screen; in online matches at 568, so that both players have the same court.
    explicit Box2dEngine(float netX);

    // Returns the id of the shuttle, from 1 on.
    int createOneBirdie(bool fastFallDrag);
    void setTraceType(int id, bool fastFallDrag) { traces[id].fastFallDrag = fastFallDrag; }

    // Impulse in kg m/s, position in pixels. Does nothing for an unknown id.
    void applyHit(int id, Vec2 impulse, Vec2 position, float stepTime);
    // Simulates a hit without storing its flight.
    Trace tryHit(Vec2 impulse, Vec2 position, float stepTime) const;

    std::map<int, Trace> traces;

private:
    const float netX;
    const PhysicsShape shuttle;
    int lastId = 0;
};
