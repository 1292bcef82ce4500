#pragma once

#include <span>
#include <vector>

#include "engine/tree/Node.h"

// Shows plain shapes, in the order in which they were drawn, until it is cleared.
class DrawNode : public Node {
public:
    static RefPtr<DrawNode> create() { return make<DrawNode>(); }

    void clear();
    // A round one.
    void drawDot(Vec2 middle, float radius, Color4B colour);
    // Without dents.
    void drawSolidPoly(std::span<const Vec2> corners, Color4B colour);
    // In the width that is set now.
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
