#pragma once

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

// What the air does to a shuttle, as a formula, so that a shot can be aimed without flying it over and over.
// Pixels and seconds.
class Air {
public:
    // Learns the formula from one flight.
    explicit Air(const PhysicsShape& shuttle);

    // The speed that takes a shuttle a certain way in a certain time.
    Vec2 launch(Vec2 way, float time) const;
    Vec2 impulse(Vec2 speed) const { return speed * (mass / pixelsPerMetre); }

    // How far a shuttle flies past the top of something that stands there, seen from the racket. Negative is a hit.
    float clearance(Vec2 speed, Vec2 top) const;
    // How far above the racket it turns.
    float rise(Vec2 speed) const;

private:
    Vec2 way(Vec2 speed, float time) const;

    float drag;  // the share of its speed that it loses in a second
    float fall;  // the speed at which it falls in the end
    float mass;  // kg
};
