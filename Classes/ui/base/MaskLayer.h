#pragma once

#include <optional>

#include "ui/base/ModalLayer.h"

class DrawNode;

// The tutorial's spotlight: darkens the window except for a hole, and swallows all touches. One in the hole calls
// `touchCallback` and removes the mask. Positions are in window coordinates.
class MaskLayer : public ModalLayer {
public:
    static constexpr ZOrder zOrder = ZOrder::Tutorial;
    static RefPtr<MaskLayer> create() { return make<MaskLayer>(); }
    bool init() override;

    void setBgColor(Color4B colour) { bgLayer->init(colour); }
    // Each replaces the visible hole. If a rectangle and a circle have been drawn, both areas accept touches.
    void drawRectangle(Size size, Vec2 origin);
    void drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2);  // only the second one accepts touches
    void drawCircle(float radius, Vec2 center);
    // Accepts touches in this area instead of the drawn rectangle.
    void setClickRect(const Rect& rect) { clickRect = rect; }
    // Hides only the darkness: the mask still blocks touches.
    void setVisible(bool shown) override { bgLayer->setVisible(shown); }
    // Raises a widget and its children above the mask, or puts them back.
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
