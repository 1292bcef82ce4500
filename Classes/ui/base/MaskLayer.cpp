#include "ui/base/MaskLayer.h"

#include <cmath>
#include <numbers>

#include "engine/draw/Canvas.h"

namespace {

constexpr float above = 99;  // of widgets that are lifted over the mask

}  // namespace

bool MaskLayer::init() { return ModalLayer::init({0, 0, 0, 0}); }

// ---- Holes

void MaskLayer::drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2) {
    rectangles = {{origin1, size1}, {origin2, size2}};
    clickRect = rectangles.back();
}

void MaskLayer::drawCircle(float radius, Vec2 center) {
    rectangles.clear();
    circle = {radius, center};
}

void MaskLayer::cutHoles(Canvas& canvas) const {
    for (const Rect& rectangle : rectangles) canvas.fill(rectangle, {}, 0);
    if (!circle) return;
    constexpr uint16_t corners = 96;
    std::vector<Canvas::Vertex> rim;
    std::vector<uint16_t> fan;
    for (uint16_t i = 0; i < corners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / corners;
        rim.push_back({circle->center + Vec2{std::cos(angle), std::sin(angle)} * circle->radius, {}, 0});
        if (i > 1) fan.insert(fan.end(), {0, uint16_t(i - 1), i});
    }
    canvas.triangles({}, rim, fan);
}

void MaskLayer::draw(Canvas& canvas, const Transform&, float alpha) {
    if (!dark) return;
    constexpr float wholeShapes = 1;
    canvas.beginStencil(true, wholeShapes);
    cutHoles(canvas);
    canvas.endStencil();
    canvas.fill({{}, getContentSize()}, {}, Canvas::colour(darkness.rgb(), alpha * float(darkness.a) / 255));
    canvas.popClip();
}

// ---- Touches

bool MaskLayer::onTouchBegan(Touch& touch) {
    const Vec2 at = touch.getLocation();
    const bool inCircle = circle && at.distance(circle->center) < circle->radius;
    if (!inCircle && !(clickRect && clickRect->contains(at))) return true;
    if (const auto callback = std::exchange(touchCallback, {})) callback();
    removeFromParent();
    return true;
}

void MaskLayer::setNodeGlobalZorder(Node* node, bool raise) {
    for (const RefPtr<Node>& child : node->getChildren()) setNodeGlobalZorder(child, raise);
    node->setGlobalZOrder(raise ? above : 0);
}
