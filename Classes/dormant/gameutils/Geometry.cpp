/*
 * Tests circles, segments and distances from a line, and switches the grey look of sprites,
 * ignoring null ones. The tests on lines rest on the cross product, which is zero for points in
 * line.
 */
#include <algorithm>
#include <cmath>

#include "dormant/gameutils/GameUtils.h"
#include "engine/draw/Sprite.h"

namespace {

float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }

}  // namespace

bool GameUtils::isCollisionCircleWithCircle(Vec2 one, float oneRadius, Vec2 other, float otherRadius) {
    return one.distance(other) <= oneRadius + otherRadius;
}

bool GameUtils::calculatePointOnSegment(Vec2 a, Vec2 b, Vec2 point) {
    const auto [left, right] = std::minmax(a.x, b.x);
    const auto [bottom, top] = std::minmax(a.y, b.y);
    // The cross product is twice the area of the triangle, so the tolerance shrinks with length:
    // on a segment of 100 it allows a distance of 0.001. The box excludes points beyond the ends.
    return std::abs(cross(a - point, b - point)) <= 0.1f && point.x >= left && point.x <= right && point.y >= bottom &&
           point.y <= top;
}

bool GameUtils::calculatePointOnLine(Vec2 a, Vec2 b, Vec2 point, Vec2& foot) {
    constexpr float farthest = 20;
    const Vec2 way = b - a;
    const float length = way.length();
    // Testing the length first avoids a division by zero when `a` equals `b`.
    if (length == 0 || std::abs(cross(way, point - a)) / length > farthest) return false;
    // For a = (0, 0), b = (10, 0) and point (4, 3), the factor is 40 / 100, so the foot is (4, 0).
    // It is written even if it lies beyond the ends and the result is false.
    foot = a + way * (dot(point - a, way) / (length * length));
    return calculatePointOnSegment(a, b, foot);
}

void GameUtils::AddColorGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(true);
}

void GameUtils::removeColorGray(Sprite* sprite) {
    if (sprite) sprite->setGrey(false);
}
