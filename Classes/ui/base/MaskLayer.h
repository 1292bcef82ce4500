#pragma once

#include <optional>
#include <vector>

#include "ui/base/ModalLayer.h"

// The spotlight of the tutorial: all is dark but a hole. A touch inside the hole calls back, once, in the place of what
// lies there, and takes the mask away; every other touch does nothing. Places are those of the window.
class MaskLayer : public ModalLayer {
public:
    static RefPtr<MaskLayer> create() { return make<MaskLayer>(); }
    bool init() override;

    void setBgColor(Color4B colour) { darkness = colour; }
    // Where a touch counts, when that is not the hole.
    void setClickRect(const Rect& rect) { clickRect = rect; }
    void drawRectangle(Size size, Vec2 origin) { drawRectangles({}, {}, size, origin); }
    // Of two holes only the second one takes the touch.
    void drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2);
    void drawCircle(float radius, Vec2 center);
    // Without its darkness the mask still keeps the touches.
    void setVisible(bool shown) override { dark = shown; }
    // Lifts a widget with all that belongs to it above the mask, or puts it back.
    static void setNodeGlobalZorder(Node* node, bool raise);

    bool onTouchBegan(Touch& touch) override;
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    struct Circle {
        float radius;
        Vec2 center;
    };
    void cutHoles(Canvas& canvas) const;

    std::vector<Rect> rectangles;
    std::optional<Circle> circle;
    std::optional<Rect> clickRect;
    Color4B darkness{0, 0, 0, 100};
    bool dark = true;
};
