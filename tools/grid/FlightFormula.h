#pragma once

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

// An approximate formula for flights with air resistance, so that shots can be aimed without simulating every try.
// Units are pixels and seconds.
class FlightFormula {
public:
    // Fits the formula to one simulated flight.
    explicit FlightFormula(const PhysicsShape& shuttle);

    // The launch velocity that covers this distance in this time.
    Vec2 launchVelocity(Vec2 distance, float time) const;
    Vec2 impulse(Vec2 velocity) const { return velocity * (mass / pixelsPerMetre); }

    // The distance between the flight and the top of an obstacle, whose position is relative to the racket. Negative if
    // the shuttle passes below it.
    float clearance(Vec2 velocity, Vec2 top) const;
    // The height of the flight's highest point above the racket.
    float peakHeight(Vec2 velocity) const;

private:
    Vec2 distance(Vec2 velocity, float time) const;

    float drag;  // rate of the speed's exponential decay, per second
    float terminalSpeed;
    float mass;  // kg
};
