/*
 * Scrolls and zooms a container inside a fixed view; the container's position is the content
 * offset. Touch handlers turn the list of fingers into a drag or a zoom. A drag starts the gliding
 * timer, which measures the speed while the finger is down and moves the content on after its
 * release. When the glide ends, relocateContainer() lets the approaching timer pull content back
 * that lies beyond an end.
 */
#include "ui/lists/WScrollView_raw.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/loop/Input.h"
#include "engine/loop/Window.h"
#include "engine/tree/Actions.h"

namespace {

constexpr float dragThresholdInches = 7.0f / 160;  // a shorter move still counts as a tap
constexpr float friction = 0.975f, frictionBeyondEnds = 0.5f;
constexpr float resistanceBeyondEnds = 0.35f;
constexpr float maxOverscroll = 0.2f;  // beyond an end, in shares of the view
constexpr float springRate = 0.2f;

// Keys of the two timers, by which onTouchBegan() also tells whether the content is moving.
const std::string gliding = "deaccelerateScrolling", approaching = "performedAnimatedScroll";

// Both bounds are excluded, so a glide without overscroll ends as soon as it reaches a bound.
bool isBetween(float low, float place, float high) { return low < place && place < high; }

float toInches(float delta) {
    const Window* window = Window::In();
    return delta * (window ? window->getScale() : 1) / Window::dotsPerInch;
}

}  // namespace

RefPtr<WScrollView_raw> WScrollView_raw::create(Size viewSize, Node* container) {
    const RefPtr<WScrollView_raw> view = new WScrollView_raw;
    return view->initWithViewSize(viewSize, container) ? view : nullptr;
}

bool WScrollView_raw::initWithViewSize(Size size, Node* newContainer) {
    if (!Layer::init()) return false;
    setViewSize(size);
    // setContainer() ignores null, and most methods use the container unchecked, so there has to
    // be one from the start.
    setContainer(newContainer ? RefPtr<Node>(newContainer) : Node::create());
    setTouchEnabled(true);
    return true;
}

// ---- View and container

void WScrollView_raw::setViewSize(Size size) {
    viewSize = size;
    // Calls the base class, because this class's own setContentSize() resizes the container.
    Layer::setContentSize(size);
}

Size WScrollView_raw::getContentSize() const { return container ? container->getContentSize() : Size{}; }

void WScrollView_raw::setContentSize(Size size) {
    if (container) container->setContentSize(size);
}

void WScrollView_raw::setContainer(Node* newContainer) {
    if (!newContainer) return;
    const RefPtr<Node> old = std::exchange(container, newContainer);
    // The new container is already in place, so this class's removeChild() would look for the old
    // one inside it.
    if (old) Layer::removeChild(old, true);
    container->ignoreAnchorPointForPosition(false);
    container->setAnchorPoint({});
    container->setPosition({});
    addChild(container);
}

// Maps the view back into the container: at offset -100 and scale 2, the visible area starts at 50
// and is half as wide as the view.
Rect WScrollView_raw::getVisibleArea() const { return container->getTransform().inverse() * Rect{{}, viewSize}; }

void WScrollView_raw::addChild(Node* child, int z) {
    child == container ? Layer::addChild(child, z) : container->addChild(child, z);
}

void WScrollView_raw::removeChild(Node* child, bool cleanup) {
    child == container ? Layer::removeChild(child, cleanup) : container->removeChild(child, cleanup);
}

void WScrollView_raw::removeAllChildrenWithCleanup(bool cleanup) { container->removeAllChildrenWithCleanup(cleanup); }

void WScrollView_raw::pause(Ref*) {
    container->pause();
    for (const RefPtr<Node>& child : container->getChildren()) child->pause();
}

void WScrollView_raw::resume(Ref*) {
    for (const RefPtr<Node>& child : container->getChildren()) child->resume();
    container->resume();
}

// ---- Content offset

Vec2 WScrollView_raw::minContainerOffset() const {
    // At this offset the content's right and upper edges meet those of the view. Content 1000 high
    // in a view of 300 gives -700; content only 200 high gives +100.
    const Size size = container->getContentSize();
    return {viewSize.width - size.width * container->getScaleX(),
            viewSize.height - size.height * container->getScaleY()};
}

void WScrollView_raw::notifyScrolled() {
    if (delegate) delegate->WScrollViewDelegate_scrollViewDidScroll(this);
}

void WScrollView_raw::setContentOffset(Vec2 offset, bool animated) {
    if (animated) return setContentOffsetInDuration(offset, springRate);
    // A bounceable view accepts places beyond the ends; relocateContainer() brings the content
    // back later.
    if (!bounceable) {
        const Vec2 low = minContainerOffset(), high = maxContainerOffset();
        offset = {std::max(low.x, std::min(high.x, offset.x)), std::max(low.y, std::min(high.y, offset.y))};
    }
    container->setPosition(offset);
    notifyScrolled();
}

// The rate is no duration but the share of the remaining way covered in each step: at 0.2, a
// distance of 100 shrinks to 80, then to 64.
void WScrollView_raw::setContentOffsetInDuration(Vec2 offset, float rate) {
    targetOffset = offset;
    approachRate = rate;
    schedule([this](float) { performedAnimatedScroll(); }, approaching);
}

void WScrollView_raw::performedAnimatedScroll() {
    // The finger takes over, otherwise the timer would pull against it.
    if (dragging) return stopAnimatedContentOffset();
    const Vec2 at = getContentOffset(), delta = targetOffset - at;
    // Shares of the way would never quite reach the target, so the last point is covered in one
    // step.
    const bool arrivesX = std::abs(delta.x) <= 1, arrivesY = std::abs(delta.y) <= 1;
    container->setPosition(
        {at.x + delta.x * (arrivesX ? 1 : approachRate), at.y + delta.y * (arrivesY ? 1 : approachRate)});
    (arrivesX || !scrollsX()) && (arrivesY || !scrollsY()) ? stopAnimatedContentOffset() : notifyScrolled();
}

// Reports the last step too, which performedAnimatedScroll() leaves to it.
void WScrollView_raw::stopAnimatedContentOffset() {
    unschedule(approaching);
    notifyScrolled();
}

// Content smaller than the view is aligned to its left and upper edge.
void WScrollView_raw::relocateContainer(bool animated) {
    const Vec2 low = minContainerOffset(), high = maxContainerOffset(), at = getContentOffset();
    Vec2 home = at;
    // For small content the limits are reversed, and the outer call decides. With low at 100 and
    // high at 0, x becomes 0 but y becomes 100.
    if (scrollsX()) home.x = std::min(std::max(at.x, low.x), high.x);
    if (scrollsY()) home.y = std::max(std::min(at.y, high.y), low.y);
    if (home != at) setContentOffset(home, animated);
}

// ---- Zoom

void WScrollView_raw::setZoomScale(float scale) {
    if (scale == getZoomScale()) return;
    // Keeps the point between the fingers in place, or that in the middle of the view.
    const Vec2 centre = touchLength > 0 ? touchPoint : Vec2{viewSize.width / 2, viewSize.height / 2};
    // Taken before the scale changes. From scale 1 to 2 at offset 0, the content point under 150
    // would move to 300, so the last line sets the offset to 0 + 150 - 300 = -150.
    const Vec2 content = container->getTransform().inverse() * centre;
    container->setScale(std::clamp(scale, minScale, maxScale));
    // The delegate hears of the zoom before the offset is corrected.
    if (delegate) delegate->WScrollViewDelegate_scrollViewDidZoom(this);
    setContentOffset(getContentOffset() + centre - container->getTransform() * content);
}

void WScrollView_raw::setZoomScaleInDuration(float scale, float seconds) {
    if (seconds <= 0) return setZoomScale(scale);
    if (scale == getZoomScale()) return;
    runAction(act::tween(seconds, getZoomScale(), scale, [this](float value) { setZoomScale(value); }));
}

// ---- Fingers

void WScrollView_raw::setTouchEnabled(bool on) {
    // The ends of these touches won't reach a listener that has been removed.
    releaseTouches();
    removeListener(touchListener);
    touchListener = nullptr;
    if (!on) return;
    touchListener = makeTouchListener(true);
    touchListener->followsChildren = true;
    addListener(touchListener);
}

bool WScrollView_raw::hasVisibleParents() const { return !getParent() || getParent()->isVisibleInTree(); }

bool WScrollView_raw::onTouchBegan(Touch& touch) {
    // No further finger is accepted during a drag.
    if (fingers.size() > 2 || touchMoved || !getViewRect().contains(touch.getLocation())) return false;
    // At most three fingers are kept, in the order in which they came down.
    fingers.push_back({touch.getID(), convertTouchToNodeSpace(touch)});
    startGesture();
    // A touch on moving content stops it and taps nothing.
    if (dragging && (isScheduled(gliding) || isScheduled(approaching))) startMoving(touch);
    return true;
}

// The last finger drags, even if others rest on the content. Two fingers zoom, unless the scale is fixed.
void WScrollView_raw::startGesture() {
    dragging = fingers.size() != 2 || minScale == maxScale;
    touchPoint = dragging ? fingers.back().at : (fingers[0].at + fingers[1].at) / 2;
    // The fingers' distance at scale 1: 200 apart at scale 2 gives 100, and spreading them to 300
    // then asks for scale 3. Zero means that no zoom is going on.
    touchLength = dragging ? 0 : fingers[0].at.distance(fingers[1].at) / getZoomScale();
}

void WScrollView_raw::onTouchMoved(Touch& touch) {
    const auto finger =
        std::find_if(fingers.begin(), fingers.end(), [&](const Finger& f) { return f.id == touch.getID(); });
    if (finger == fingers.end() || !hasVisibleParents()) return;
    finger->at = convertTouchToNodeSpace(touch);
    if (dragging && finger->id == fingers.back().id) return drag(touch, finger->at);
    if (touchLength > 0) setZoomScale(fingers[0].at.distance(fingers[1].at) / touchLength);
}

void WScrollView_raw::onTouchEnded(Touch& touch) {
    std::erase_if(fingers, [&](const Finger& finger) { return finger.id == touch.getID(); });
    // The remaining fingers start afresh from their present places; with the old touchPoint the
    // content would jump.
    if (!fingers.empty()) return startGesture();
    // After a drag the gliding timer is still running. It now finds `dragging` false and moves the
    // content on at the measured speed.
    dragging = touchMoved = false;
    touchLength = 0;
}

void WScrollView_raw::onTouchCancelled(Touch& touch) {
    // A cancelled touch starts no glide.
    scrollDistance = {};
    onTouchEnded(touch);
}

void WScrollView_raw::releaseTouches() {
    fingers.clear();
    dragging = touchMoved = false;
    scrollDistance = {};
}

void WScrollView_raw::setVisible(bool shown) {
    Layer::setVisible(shown);
    if (!shown) releaseTouches();
}

void WScrollView_raw::onExit() {
    Layer::onExit();
    releaseTouches();
}

void WScrollView_raw::cleanup() {
    Layer::cleanup();
    // Its timers are gone: without this, the content would stay beyond an end.
    relocateContainer(false);
}

// ---- Dragging and gliding

void WScrollView_raw::startMoving(Touch& touch) {
    touchMoved = true;
    scrollDistance = {};
    // Filled with the present place, so that offsets from an earlier drag don't count towards the
    // speed.
    recentOffsets.fill(getContentOffset());
    // Cancels the touch for buttons in the content.
    Input::In().capture(touch, *touchListener);
    // Started with the drag, not at its end, because the timer also takes the speed measurements.
    schedule([this](float) { deaccelerateScrolling(); }, gliding);
}

void WScrollView_raw::drag(Touch& touch, Vec2 to) {
    Vec2 delta = to - touchPoint;
    // Dropped before the threshold is tested, so a sideways move can't start a drag in a view that
    // only scrolls vertically.
    if (!scrollsX()) delta.x = 0;
    if (!scrollsY()) delta.y = 0;
    // Until the drag starts, touchPoint stays where it was, so slow, tiny moves add up to the
    // threshold.
    if (!touchMoved && toInches(delta.length()) < dragThresholdInches) return;
    touchPoint = to;
    // The move up to the threshold is skipped, so that the content doesn't jump.
    if (!touchMoved) return startMoving(touch);

    const Vec2 low = minContainerOffset(), high = maxContainerOffset(), at = getContentOffset();
    // Beyond an end, a finger's move of 10 points shifts the content by 3.5.
    if (at.x < low.x || at.x > high.x) delta.x *= resistanceBeyondEnds;
    if (at.y < low.y || at.y > high.y) delta.y *= resistanceBeyondEnds;
    setContentOffset(at + delta);
}

// Averages the speed over the last steps: a mouse sends several small moves in each, and a finger is lifted a moment
// after its last move. A finger that rests before its release starts no glide.
void WScrollView_raw::measureSpeed() {
    // Moves the oldest offset to the back, where the present one overwrites it. Four offsets span
    // three steps: 0, 10, 20 and 30 give a speed of 10.
    std::rotate(recentOffsets.begin(), recentOffsets.begin() + 1, recentOffsets.end());
    recentOffsets.back() = getContentOffset();
    scrollDistance = (recentOffsets.back() - recentOffsets.front()) / float(recentOffsets.size() - 1);
}

void WScrollView_raw::deaccelerateScrolling() {
    if (dragging) return measureSpeed();
    const Vec2 low = minContainerOffset(), high = maxContainerOffset(), at = getContentOffset() + scrollDistance;
    // When the view scrolls both ways, the horizontal place alone chooses the friction.
    const bool inside = scrollsX() ? isBetween(low.x, at.x, high.x) : isBetween(low.y, at.y, high.y);
    // A step of 10 shrinks to 9.75 between the ends, but to 5 beyond them.
    scrollDistance = scrollDistance * (inside ? friction : frictionBeyondEnds);
    setContentOffset(at);

    // A view 300 high lets the glide run up to 60 points past its upper or lower end.
    const Size pull = viewSize * (bounceable ? maxOverscroll : 0);
    const bool atEnd = (scrollsX() && !isBetween(low.x - pull.width, at.x, high.x + pull.width)) ||
                       (scrollsY() && !isBetween(low.y - pull.height, at.y, high.y + pull.height));
    // The glide goes on while a step is longer than one point and the overscroll limit isn't
    // reached.
    if (!atEnd && std::max(std::abs(scrollDistance.x), std::abs(scrollDistance.y)) > 1) return;
    unschedule(gliding);
    relocateContainer(true);
}

// ---- Drawing

void WScrollView_raw::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    if (!clippingToBounds || !isVisible()) return Layer::visit(canvas, parentToWorld, parentAlpha);
    canvas.setGlobalZ(getGlobalZOrder());
    // The clip rectangle is in this layer's coordinates and so needs its own transform on top of
    // the parent's.
    canvas.pushClip({{}, viewSize}, parentToWorld * getTransform());
    Layer::visit(canvas, parentToWorld, parentAlpha);
    // Has to match pushClip(), or whatever is drawn next would be clipped to this view as well.
    canvas.popClip();
}
