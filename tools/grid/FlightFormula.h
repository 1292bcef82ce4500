#pragma once

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

// An approximate formula for flights with air resistance, so that shots can be aimed without simulating every try.
// Lengths are in pixels, velocities in pixels per second. Positions are relative to the start of the flight.
class FlightFormula {
public:
    // Fits the formula to one simulated flight.
    explicit FlightFormula(const PhysicsShape& shuttle);

    // The launch velocity with which the shuttle is at `target` after this time.
    Vec2 launchVelocity(Vec2 target, float time) const;
    // The impulse, in kg m/s, that gives the shuttle this launch velocity.
    Vec2 impulse(Vec2 velocity) const { return velocity * (mass / pixelsPerMetre); }

    // The distance at which the flight passes the top of an obstacle; negative if it passes below
    // or doesn't get that far.
    float clearance(Vec2 velocity, Vec2 top) const;
    // The height of the flight's highest point; 0 for a launch downwards.
    float peakHeight(Vec2 velocity) const;

private:
    Vec2 positionAfter(float time, Vec2 velocity) const;

    float drag;  // rate of the speed's exponential decay, per second
    float terminalSpeed;
    float mass;  // kg
};
