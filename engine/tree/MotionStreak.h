#pragma once

#include <vector>

#include "engine/draw/Canvas.h"
#include "engine/draw/Picture.h"
#include "engine/tree/Node.h"

// A ribbon that follows the node and fades behind it.
class MotionStreak : public Node {
public:
    static RefPtr<MotionStreak> create(float fade, float minSegment, float width, Color3B colour,
                                       const std::string& picture) {
        return make<MotionStreak>(fade, minSegment, width, colour, picture);
    }
    // May be called again. The ribbon covers the node's path of the last `fade` seconds; the picture's right edge is at
    // the node.
    bool init(float fade, float minSegment, float width, Color3B colour, const std::string& picture);

    void setPicture(const std::string& name) override;
    void setBlend(Blend newBlend) { blend = newBlend; }
    // Removes the ribbon so far.
    void reset() { points.clear(); }

    void update(float seconds) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    struct Point {
        Vec2 at;  // in the parent's coordinates
        float age;
    };

    float fade = 0, minSegment = 0, width = 0;
    RefPtr<Picture> picture;
    Blend blend = Blend::Normal;
    std::vector<Point> points;  // the oldest first
};
