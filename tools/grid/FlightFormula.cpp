/*
 * Treats air resistance as proportional to velocity, so that position and velocity can be solved
 * directly for any time. The constructor takes two velocities, 15 steps apart, from one simulated
 * flight and derives the constants from them. launchVelocity() inverts positionAfter(), while
 * clearance() and peakHeight() solve for a time first and then ask positionAfter() for the height.
 */
#include "tools/grid/FlightFormula.h"

#include <cmath>

#include "simulation/physics/Flight.h"

FlightFormula::FlightFormula(const PhysicsShape& shuttle) {
    constexpr float stepTime = 1 / 60.0f, time = 15 * stepTime;
    constexpr Vec2 impulse = {40, 40};
    const auto points = computeFlight({impulse, {100, 300}, stepTime}, 600, shuttle).points;
    const auto speed = [&](int step) {
        return Vec2{points[step + 1].x - points[step].x, points[step + 1].y - points[step].y} / stepTime;
    };

    const Vec2 early = speed(0), late = speed(15);
    const float kept = late.x / early.x;
    // If half of the horizontal speed is left after 0.25 seconds, drag is 0.693 / 0.25, about 2.8
    // per second.
    drag = -std::log(kept) / time;
    terminalSpeed = (early.y * kept - late.y) / (1 - kept);
    mass = pixelsPerMetre * impulse.x / early.x * std::exp(-drag * stepTime);
}

Vec2 FlightFormula::launchVelocity(Vec2 target, float time) const {
    const float reach = (1 - std::exp(-drag * time)) / drag;
    return {target.x / reach, (target.y + terminalSpeed * time) / reach - terminalSpeed};
}

Vec2 FlightFormula::positionAfter(float time, Vec2 velocity) const {
    const float reach = (1 - std::exp(-drag * time)) / drag;
    return {velocity.x * reach, (velocity.y + terminalSpeed) * reach - terminalSpeed * time};
}

float FlightFormula::clearance(Vec2 velocity, Vec2 top) const {
    const float kept = 1 - top.x * drag / velocity.x;
    if (kept <= 0) return -INFINITY;
    const Vec2 velocityThere = {velocity.x * kept, (velocity.y + terminalSpeed) * kept - terminalSpeed};
    // The last factor is the cosine of the flight's angle, which turns the vertical gap into the
    // distance from the path.
    return (positionAfter(-std::log(kept) / drag, velocity).y - top.y) * velocityThere.x / velocityThere.length();
}

float FlightFormula::peakHeight(Vec2 velocity) const {
    return velocity.y <= 0 ? 0 : positionAfter(std::log(1 + velocity.y / terminalSpeed) / drag, velocity).y;
}
