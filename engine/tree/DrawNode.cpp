/*
 * Collects shapes as corners and triangle indices in the node's coordinates; draw() transforms the
 * corners, applies the node's alpha and sends one batch per shape. Shapes stay until clear(), so
 * they needn't be added again for each frame.
 */
#include "engine/tree/DrawNode.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/draw/Canvas.h"

void DrawNode::clear() { shapes.clear(); }

void DrawNode::drawSolidPoly(std::span<const Vec2> corners, Color4B colour) {
    if (corners.size() < 3) return;
    Shape& shape = shapes.emplace_back();
    for (Vec2 corner : corners) shape.corners.push_back({corner, colour});
    // A fan around the first corner, which is why the polygon must be convex: four corners give 0,
    // 1, 2 and 0, 2, 3.
    for (uint16_t i = 2; i < corners.size(); ++i) shape.order.insert(shape.order.end(), {0, uint16_t(i - 1), i});
}

void DrawNode::drawLine(Vec2 from, Vec2 to, Color4B colour) {
    const float length = from.distance(to);
    // Has no direction, and would divide by zero below.
    if (length == 0) return;
    const Vec2 along = (to - from) / length, side = Vec2{-along.y, along.x} * (lineWidth / 2);
    const Vec2 corners[] = {from - side, to - side, to + side, from + side};
    drawSolidPoly(corners, colour);
}

// Antialiased by an edge that fades out over one point.
void DrawNode::drawDot(Vec2 middle, float radius, Color4B colour) {
    constexpr float soft = 0.5f;
    // One side per point of radius, within the limits: 40 sides for a radius of 40.
    const auto sides = uint16_t(std::clamp(radius, 16.0f, 64.0f));
    Shape& shape = shapes.emplace_back();
    const Color4B clear{colour.rgb(), 0};
    for (uint16_t i = 0; i < sides; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / sides;
        const Vec2 outwards{std::cos(angle), std::sin(angle)};
        shape.corners.push_back({middle + outwards * std::max(0.0f, radius - soft), colour});
        shape.corners.push_back({middle + outwards * (radius + soft), clear});
        // Inner corners have even indices, outer ones odd. The last side wraps around to 0.
        const uint16_t in = uint16_t(i * 2), next = uint16_t((i + 1) % sides * 2);
        // The inside is a fan around inner corner 0; its first and last triangles have no area.
        shape.order.insert(shape.order.end(), {0, in, next});
        shape.order.insert(shape.order.end(), {in, uint16_t(in + 1), next, next, uint16_t(in + 1), uint16_t(next + 1)});
    }
}

void DrawNode::draw(Canvas& canvas, const Transform& toWorld, float alpha) {
    std::vector<Canvas::Vertex> corners;
    for (const Shape& shape : shapes) {
        corners.clear();
        for (const Corner& c : shape.corners)
            corners.push_back({toWorld * c.at, {}, Canvas::colour(c.colour.rgb(), alpha * float(c.colour.a) / 255)});
        canvas.triangles({}, corners, shape.order);
    }
}
