#pragma once

#include <optional>

#include "ui/base/ModalLayer.h"

class DrawNode;

// The spotlight of the tutorial: all is dark but a hole. A touch inside the hole calls back, once, in the place of what
// lies there, and takes the mask away; every other touch does nothing. Places are those of the window.
class MaskLayer : public ModalLayer {
public:
    static constexpr Height height = Height::Tutorial;
    static RefPtr<MaskLayer> create() { return make<MaskLayer>(); }
    bool init() override;

    void setBgColor(Color4B colour) { bgLayer->init(colour); }
    // Each shows its hole in the place of the last one. Where a rectangle and a circle were drawn, both take touches.
    void drawRectangle(Size size, Vec2 origin);
    void drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2);  // the second one takes the touch
    void drawCircle(float radius, Vec2 center);
    // Moves the area that takes the touch away from the drawn rectangle.
    void setClickRect(const Rect& rect) { clickRect = rect; }
    // Without its darkness the mask still keeps the touches.
    void setVisible(bool shown) override { bgLayer->setVisible(shown); }
    // Lifts a widget with all that belongs to it above the mask, or puts it back.
    static void setNodeGlobalZorder(Node* node, bool raise);

    bool onTouchBegan(Touch& touch) override;

private:
    struct Circle {
        float radius;
        Vec2 center;
    };

    RefPtr<ColorLayer> bgLayer;
    RefPtr<DrawNode> stencilDrawNode;
    std::optional<Rect> clickRect;
    std::optional<Circle> circle;
};
