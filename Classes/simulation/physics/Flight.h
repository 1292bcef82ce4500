#pragma once

#include <memory>
#include <vector>

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

class PhysicsWorld;

// The court, in pixels.
constexpr float floorTop = 171;
constexpr float netTop = 290;

// The shuttle in one step of its flight: position in pixels, rotation in degrees clockwise.
struct TracePoint {
    float x = 0, y = 0;
    float rotation = 0;
    bool contact = false;      // has touched the floor or a wall; also set at the end of a flight without a contact
    bool hardContact = false;  // has touched them at high speed

    bool operator==(const TracePoint&) const = default;
};

// The whole flight of a shuttle, from the step after the hit.
struct Trace {
    std::vector<TracePoint> points;
    int contactIndex = 0;  // the first point with a contact; 0 without a flight
    int fallIndex = 0;     // the first point of the way down that is low enough for a player; 0 if there is none
    bool fastFallDrag = false;

    bool operator==(const Trace&) const = default;
};

// The input of a flight. The same hit gives the same flight on both devices of an online match.
struct Hit {
    Vec2 impulse;   // kg m/s
    Vec2 position;  // pixels
    float stepTime = 1 / 60.0f;  // simulated seconds per frame: the fewer, the slower the shuttle flies on the screen
    bool fastFallDrag = false;  // reduces the drag once the shuttle falls fast

    bool operator==(const Hit&) const = default;
};

// Simulates a flight in a physics world of its own, with the net at the given x.
Trace computeFlight(const Hit& hit, float netX, const PhysicsShape& shuttle);
// For debug drawing.
std::shared_ptr<PhysicsWorld> getWorldAfterFlight(const Hit& hit, float netX, const PhysicsShape& shuttle);
