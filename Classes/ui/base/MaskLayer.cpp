#include "ui/base/MaskLayer.h"

#include <cmath>
#include <numbers>

#include "engine/draw/ClippingNode.h"
#include "engine/draw/DrawNode.h"

namespace {

constexpr Color4B darkness{0, 0, 0, 100}, clear{0, 0, 0, 0};
constexpr float above = 99;  // of widgets that are lifted over the mask

}  // namespace

bool MaskLayer::init() {
    if (!ModalLayer::init(clear)) return false;
    stencilDrawNode = DrawNode::create();
    bgLayer = ColorLayer::create(darkness);
    const RefPtr<ClippingNode> clip = ClippingNode::create(stencilDrawNode);
    clip->setInverted(true);
    clip->addChild(bgLayer);
    addChild(clip, 1);
    return true;
}

// ---- Holes

void MaskLayer::drawRectangle(Size size, Vec2 origin) {
    stencilDrawNode->clear();
    stencilDrawNode->drawSolidRect(origin, origin + Vec2{size.width, size.height}, clear);
    clickRect = {origin, size};
}

void MaskLayer::drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2) {
    drawRectangle(size2, origin2);
    stencilDrawNode->drawSolidRect(origin1, origin1 + Vec2{size1.width, size1.height}, clear);
}

void MaskLayer::drawCircle(float radius, Vec2 center) {
    constexpr size_t corners = 100;
    std::vector<Vec2> rim;
    for (size_t i = 0; i < corners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * float(i) / corners;
        rim.push_back(center + Vec2{std::cos(angle), std::sin(angle)} * radius);
    }
    stencilDrawNode->clear();
    stencilDrawNode->drawSolidPoly(rim, clear);
    circle = {radius, center};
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
