#pragma once

#include <span>
#include <vector>

#include "engine/tree/Node.h"

// Draws plain shapes, in the order in which they were added.
class DrawNode : public Node {
public:
    static RefPtr<DrawNode> create() { return make<DrawNode>(); }

    void clear();
    // A filled circle.
    void drawDot(Vec2 middle, float radius, Color4B colour);
    // A filled convex polygon.
    void drawSolidPoly(std::span<const Vec2> corners, Color4B colour);
    // Uses the current line width.
    void drawLine(Vec2 from, Vec2 to, Color4B colour);
    void setLineWidth(float width) { lineWidth = width; }

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    struct Corner {
        Vec2 at;
        Color4B colour;
    };
    struct Shape {
        std::vector<Corner> corners;
        std::vector<uint16_t> order;
    };

    std::vector<Shape> shapes;
    float lineWidth = 1;
};
