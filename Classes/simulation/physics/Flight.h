#pragma once

#include <memory>
#include <vector>

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

class PhysicsWorld;

// The court, in pixels.
constexpr float floorTop = 171;
constexpr float netTop = 290;

// Where the shuttle is one step after the last: pixels, and degrees clockwise.
struct TracePoint {
    float x = 0, y = 0;
    float rotation = 0;
    bool contact = false;      // it has touched the floor or a wall
    bool hardContact = false;  // it has done so at full speed

    bool operator==(const TracePoint&) const = default;
};

// The whole flight of a shuttle, from the step after the hit until it lies still.
struct Trace {
    std::vector<TracePoint> points;
    int contactIndex = 0;  // the first point with a contact; 0 is none
    int fallIndex = 0;     // the first point of the way down that is low enough for a player; 0 is none
    bool fastFallDrag = false;

    bool operator==(const Trace&) const = default;
};

// All that decides a flight, for two devices have to see the same one.
struct Hit {
    Vec2 impulse;   // kg m/s
    Vec2 position;  // pixels
    float stepTime = 1 / 60.0f;
    bool fastFallDrag = false;  // whether the shuttle drops like a stone once it falls fast

    bool operator==(const Hit&) const = default;
};

// Flies a shuttle through a court of its own, with the net at the given x.
Trace computeFlight(const Hit& hit, float netX, const PhysicsShape& shuttle);
// That court, with the shuttle lying where its flight has ended, for those who want to look at it.
std::shared_ptr<PhysicsWorld> courtAfter(const Hit& hit, float netX, const PhysicsShape& shuttle);
