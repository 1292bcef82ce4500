#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/draw/Canvas.h"
#include "engine/loop/Input.h"
#include "engine/tree/Scheduler.h"
#include "kit/Clock.h"

namespace ui {

namespace {

constexpr float dragThreshold = 7;  // points; a shorter move still counts as a tap
const std::string scrollTimer = "glide";

// A bar with round ends.
void fillPill(Canvas& canvas, const Rect& area, const Transform& toWorld, uint32_t colour) {
    constexpr int corners = 12;
    const float radius = std::min(area.size.width, area.size.height) / 2;
    const Vec2 reach{area.size.width / 2 - radius, area.size.height / 2 - radius};
    Canvas::Vertex edge[corners];
    std::array<uint16_t, size_t(corners - 2) * 3> order;
    for (int i = 0; i < corners; ++i) {
        const float angle = (float(i) + 0.5f) / corners * 2 * std::numbers::pi_v<float>;
        const Vec2 round{std::cos(angle), std::sin(angle)};
        const Vec2 end{std::copysign(reach.x, round.x), std::copysign(reach.y, round.y)};
        edge[i] = {toWorld * (area.middle() + end + round * radius), {}, colour};
    }
    for (size_t i = 0; i < corners - 2; ++i) {
        order[i * 3] = 0;
        order[i * 3 + 1] = uint16_t(i + 1);
        order[i * 3 + 2] = uint16_t(i + 2);
    }
    canvas.triangles({}, edge, order);
}

float beyondThreshold(float distance) {
    return std::copysign(std::max(0.0f, std::abs(distance) - dragThreshold), distance);
}

}  // namespace

// The inner container. It draws only the children that the view's getVisibleChildren() returns.
class ScrollView::Inner : public Node {
public:
    void removeChild(Node* child, bool cleanup) override {
        const RefPtr<Node> kept = child;
        Node::removeChild(child, cleanup);
        if (ScrollView* view = getView(); view && kept && !kept->getParent()) view->onChildRemoved(*kept);
    }
    void onChildResized() override {
        if (ScrollView* view = getView()) view->requestLayout();
    }
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override {
        if (!isVisible()) return;
        const Transform toWorld = parentToWorld * getTransform();
        const float alpha = parentAlpha * float(getOpacity()) / 255;
        for (const RefPtr<Node>& child : getView()->getVisibleChildren()) child->visit(canvas, toWorld, alpha);
    }

private:
    ScrollView* getView() const { return static_cast<ScrollView*>(getParent()); }
};

bool ScrollView::init() {
    inner = make<Inner>();
    Layout::addChild(inner, 0);
    setClippingEnabled(true);
    setTouchEnabled(true);
    getListener().followsChildren = true;
    return Layout::init();
}

void ScrollView::setDirection(Direction newDirection) {
    direction = newDirection;
    requestLayout();
}

void ScrollView::setBounceEnabled(bool on) {
    x.setBounce(on);
    y.setBounce(on);
}

// ---- Children

void ScrollView::addChild(Node* child, int z) { inner->addChild(child, z); }

void ScrollView::removeChild(Node* child, bool cleanup) { inner->removeChild(child, cleanup); }

void ScrollView::removeAllChildrenWithCleanup(bool cleanup) { inner->removeAllChildrenWithCleanup(cleanup); }

std::vector<RefPtr<Node>> ScrollView::getVisibleChildren() const { return inner->getChildren(); }

// ---- Layout

void ScrollView::setContentSize(Size size) {
    Layout::setContentSize(size);
    requestLayout();
}

void ScrollView::setInnerContainerSize(Size size) {
    innerSize = size;
    requestLayout();
}

void ScrollView::requestLayout() {
    if (std::exchange(needsLayout, true)) return;
    // Runs before the next touches, even if nothing is drawn until then.
    Scheduler::In().performOnMainThread([view = weak(this)] {
        if (view) view->doLayout();
    });
}

Node& ScrollView::getInnerContainer() {
    doLayout();
    return *inner;
}

void ScrollView::doLayout() {
    if (!std::exchange(needsLayout, false)) return;
    const Size view = getContentSize(), needed = layOutChildren();
    inner->setContentSize({std::max(view.width, needed.width), std::max(view.height, needed.height)});
    x.setRange(view.width, needed.width);
    y.setRange(view.height, needed.height);
    applyOffsets(false);
}

// ---- Commands

void ScrollView::setInnerContainerPosition(Vec2 at) {
    doLayout();
    x.setOffset(-at.x);
    y.setOffset(at.y + y.getEnd());
    applyOffsets(false);
}

void ScrollView::scrollTo(Vec2 innerPosition, float seconds) {
    doLayout();
    x.animateTo(-innerPosition.x, seconds);
    y.animateTo(innerPosition.y + y.getEnd(), seconds);
    isScrolling() ? startMoving() : applyOffsets(true);
}

float ScrollView::getScrolledPercent() {
    doLayout();
    const KineticScroll& axis = direction == Vertical ? y : x;
    return axis.getEnd() > 0 ? axis.getOffset() / axis.getEnd() * 100 : 0;
}

// ---- Dragging

bool ScrollView::canDrag(const KineticScroll& axis) const {
    return axis.getEnd() > 0 && (direction & (&axis == &x ? Horizontal : Vertical));
}

void ScrollView::onTouch(Touch& touch, TouchPhase phase) {
    if (phase == TouchPhase::Began) {
        doLayout();
        // A touch on fast-moving content stops it and taps nothing.
        if (x.isFast() || y.isFast()) beginDrag(touch);
    } else if (phase == TouchPhase::Moved) {
        const Vec2 now = convertToNodeSpace(touch.getLocation());
        if (isDragging) return drag(now - convertToNodeSpace(touch.getPreviousLocation()));
        const Vec2 moved = now - convertToNodeSpace(touch.getStartLocation());
        // The move up to the threshold is skipped, so that the content doesn't jump.
        const Vec2 pull{canDrag(x) ? beyondThreshold(moved.x) : 0, canDrag(y) ? beyondThreshold(moved.y) : 0};
        if (pull == Vec2{}) return;
        beginDrag(touch);
        drag(pull);
    } else if (std::exchange(isDragging, false)) {
        x.endDrag();
        y.endDrag();
    }
}

void ScrollView::beginDrag(Touch& touch) {
    Input::In().capture(touch, getListener());
    isDragging = true;
    x.beginDrag();
    y.beginDrag();
    startMoving();
}

void ScrollView::drag(Vec2 distance) {
    if (canDrag(x)) x.drag(-distance.x);
    if (canDrag(y)) y.drag(distance.y);
    applyOffsets(true);
}

// ---- Movement

void ScrollView::startMoving() {
    schedule([this](float seconds) { step(seconds); }, scrollTimer);
}

void ScrollView::step(float seconds) {
    const Vec2 before{x.getOffset(), y.getOffset()};
    x.step(seconds);
    y.step(seconds);
    if (!isScrolling()) unschedule(scrollTimer);
    if (before != Vec2{x.getOffset(), y.getOffset()}) applyOffsets(true);
}

void ScrollView::applyOffsets(bool sendsEvent) {
    inner->setPosition({-x.getOffset(), y.getOffset() - y.getEnd()});
    if (!sendsEvent) return;
    movedAt = Clock::steady();
    dispatchEvent(Moved);
}

void ScrollView::cleanup() {
    Layout::cleanup();
    // Its timer is gone: without this, the content would stay beyond an end.
    x.setOffset(x.getOffset());
    y.setOffset(y.getOffset());
    applyOffsets(false);
}

// ---- Drawing

void ScrollView::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    doLayout();
    Layout::visit(canvas, parentToWorld, parentAlpha);
    if (hasBar && isVisible()) {
        const float alpha = parentAlpha * float(getOpacity()) / 255;
        drawBar(canvas, parentToWorld * getTransform(), alpha);
    }
}

void ScrollView::drawBar(Canvas& canvas, const Transform& toWorld, float alpha) const {
    constexpr float width = 6, edge = 4, shortest = 40;
    constexpr double staySeconds = 0.5, fadeSeconds = 0.3;
    const double restSeconds = isScrolling() ? 0 : Clock::steady() - movedAt;
    const float shown = float(std::clamp(1 - (restSeconds - staySeconds) / fadeSeconds, 0.0, 1.0));
    const KineticScroll& axis = direction == Vertical ? y : x;
    if (shown <= 0 || axis.getEnd() <= 0) return;

    const Size view = getContentSize();
    const float room = (direction == Vertical ? view.height : view.width) - 2 * edge;
    const float share = std::clamp(axis.getOffset() / axis.getEnd(), 0.0f, 1.0f);
    const float length = std::min(room, std::max(shortest, room * room / (room + axis.getEnd())));
    const float from = edge + (room - length) * share;
    const Rect bar = direction == Vertical
                         ? Rect{{view.width - edge - width, view.height - from - length}, {width, length}}
                         : Rect{{from, edge}, {length, width}};
    canvas.setGlobalZ(getGlobalZOrder());
    fillPill(canvas, bar, toWorld, Canvas::colour(Color3B::hex(0x1B2440), alpha * shown * 0.45f));
}

}  // namespace ui
