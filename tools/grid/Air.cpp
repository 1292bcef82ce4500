/*
 * Models a flight with drag proportional to speed, using three constants that the constructor
 * fits. launch() and way() are inverses: one turns a displacement and a time into a velocity, the
 * other a velocity and a time into a displacement. clearance() and rise() first solve for the
 * moment of interest, then take the height at that moment from way().
 */
#include "tools/grid/Air.h"

#include <cmath>

#include "simulation/physics/Flight.h"

Air::Air(const PhysicsShape& shuttle) {
    constexpr float stepTime = 1 / 60.0f, time = 15 * stepTime;
    constexpr Vec2 impulse = {40, 40};
    const auto points = computeFlight({impulse, {100, 300}, stepTime}, 600, shuttle).points;
    const auto speed = [&](int step) {
        return Vec2{points[step + 1].x - points[step].x, points[step + 1].y - points[step].y} / stepTime;
    };

    const Vec2 early = speed(0), late = speed(15);
    const float kept = late.x / early.x;
    drag = -std::log(kept) / time;
    fall = (early.y * kept - late.y) / (1 - kept);
    mass = pixelsPerMetre * impulse.x / early.x * std::exp(-drag * stepTime);
}

Vec2 Air::launch(Vec2 way, float time) const {
    const float reach = (1 - std::exp(-drag * time)) / drag;
    return {way.x / reach, (way.y + fall * time) / reach - fall};
}

Vec2 Air::way(Vec2 speed, float time) const {
    const float reach = (1 - std::exp(-drag * time)) / drag;
    return {speed.x * reach, (speed.y + fall) * reach - fall * time};
}

float Air::clearance(Vec2 speed, Vec2 top) const {
    // The distance covered is (1 - kept) * speed.x / drag, so a result of 0 or less means that
    // drag stops the shuttle before it gets there.
    const float kept = 1 - top.x * drag / speed.x;
    if (kept <= 0) return -INFINITY;
    const Vec2 there = {speed.x * kept, (speed.y + fall) * kept - fall};
    return (way(speed, -std::log(kept) / drag).y - top.y) * there.x / there.length();
}

float Air::rise(Vec2 speed) const { return speed.y <= 0 ? 0 : way(speed, std::log(1 + speed.y / fall) / drag).y; }
