/*
 * Darkens the window through an inverted clipping node: the shapes in the stencil are the places
 * where the darkness isn't drawn. The draw methods fill the stencil and also record the areas in
 * which onTouchBegan() accepts a touch. Seen and touchable holes are therefore separate data and
 * can differ.
 */
#include "ui/base/MaskLayer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/tree/ClippingNode.h"
#include "engine/tree/DrawNode.h"

namespace {

constexpr Color4B darkness{0, 0, 0, 100}, clear{0, 0, 0, 0};
constexpr float raisedZ = 99;       // global z of widgets that are raised over the mask
constexpr float cornerRadius = 17;  // radius of a hole's corners, like those of buttons and cards

// A circle whose quarters are moved outwards by `spread`, which makes it a rounded rectangle.
std::vector<Vec2> roundShape(Vec2 middle, float radius, Vec2 spread = {}) {
    // Half a step is added to each angle so that no point lies on an axis, where the sign of the
    // direction would be down to rounding. Each quarter gets 25 points.
    constexpr int segments = 100;
    std::vector<Vec2> rim;
    for (int i = 0; i < segments; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * (float(i) + 0.5f) / segments;
        const Vec2 direction = {std::cos(angle), std::sin(angle)};
        rim.push_back(middle + direction * radius +
                      Vec2{std::copysign(spread.x, direction.x), std::copysign(spread.y, direction.y)});
    }
    return rim;
}

// An area of 100 by 60 gives a spread of 33 and 13, so the rim reaches about 33 + 17 = 50 and 13 +
// 17 = 30 from the middle. A side shorter than 34 gets no spread, and the hole is then wider than
// the area.
std::vector<Vec2> roundRectangle(const Rect& area) {
    const Size size = area.size;
    return roundShape(area.middle(), cornerRadius,
                      {std::max(size.width / 2 - cornerRadius, 0.0f), std::max(size.height / 2 - cornerRadius, 0.0f)});
}

}  // namespace

bool MaskLayer::init() {
    // The layer itself stays transparent; the darkness is a child, so that it can be clipped and
    // hidden on its own.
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
    stencilDrawNode->drawSolidPoly(roundRectangle({origin, size}), clear);
    // This overwrites an earlier setClickRect(), which must therefore come after the drawing.
    clickRect = {origin, size};
}

void MaskLayer::drawRectangles(Size size1, Vec2 origin1, Size size2, Vec2 origin2) {
    // The second rectangle goes first because drawRectangle() clears the stencil and sets the
    // touch area; the other is then only added to the picture.
    drawRectangle(size2, origin2);
    stencilDrawNode->drawSolidPoly(roundRectangle({origin1, size1}), clear);
}

void MaskLayer::drawCircle(float radius, Vec2 center) {
    stencilDrawNode->clear();
    stencilDrawNode->drawSolidPoly(roundShape(center, radius), clear);
    circle = {radius, center};
}

// ---- Touches

bool MaskLayer::onTouchBegan(Touch& touch) {
    const Vec2 at = touch.getLocation();
    const bool inCircle = circle && at.distance(circle->center) < circle->radius;
    if (!inCircle && !(clickRect && clickRect->contains(at))) return true;
    // The callback is taken out of the member before the call, so it can't run a second time.
    if (const auto callback = std::exchange(touchCallback, {})) callback();
    removeFromParent();
    return true;
}

void MaskLayer::setNodeGlobalZorder(Node* node, bool raise) {
    // Each node of the subtree gets the value itself. Putting back means 0, whatever a node had
    // before.
    for (const RefPtr<Node>& child : node->getChildren()) setNodeGlobalZorder(child, raise);
    node->setGlobalZOrder(raise ? raisedZ : 0);
}
