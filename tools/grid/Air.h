#pragma once

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

// A formula for flights with air resistance, so that shots can be aimed without simulating every try. Units are pixels
// and seconds.
class Air {
public:
    // Fits the formula to one simulated flight.
    explicit Air(const PhysicsShape& shuttle);

    // The launch velocity that covers `way` in `time`.
    Vec2 launch(Vec2 way, float time) const;
    Vec2 impulse(Vec2 speed) const { return speed * (mass / pixelsPerMetre); }

    // The distance by which a shuttle clears the top of an obstacle, relative to the racket. Negative if it hits it.
    float clearance(Vec2 speed, Vec2 top) const;
    // The height of the highest point above the racket.
    float rise(Vec2 speed) const;

private:
    Vec2 way(Vec2 speed, float time) const;

    float drag;  // share of the speed lost per second
    float fall;  // terminal velocity
    float mass;  // kg
};
