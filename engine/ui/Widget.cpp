#include "engine/ui/Widget.h"

namespace ui {

// ---- Switches

void Widget::setEnabled(bool on) {
    enabled = on;
    if (!on) setHighlighted(false);
}

void Widget::setTouchEnabled(bool on) {
    touchable = on;
    if (on) return addListener(&getListener());
    removeListener(listener);
    cancelTouch();
}

void Widget::setSwallowTouches(bool swallow) {
    swallows = swallow;
    if (listener) listener->swallowTouches = swallow;
}

Listener& Widget::getListener() {
    if (listener) return *listener;
    listener = Listener::create();
    listener->swallowTouches = swallows;
    listener->onTouchBegan = [this](Touch& touch) { return beginTouch(touch); };
    listener->onTouchMoved = [this](Touch& touch) { continueTouch(touch, TouchPhase::Moved); };
    listener->onTouchEnded = [this](Touch& touch) { continueTouch(touch, TouchPhase::Ended); };
    listener->onTouchCancelled = [this](Touch& touch) { continueTouch(touch, TouchPhase::Cancelled); };
    return *listener;
}

// ---- Touches

bool Widget::hitTest(Vec2 world) const {
    const Transform toWorld = getWorldTransform();
    // Scaled to zero: invisible, and without an inverse.
    const bool isSingular = toWorld.a * toWorld.d == toWorld.b * toWorld.c;
    return !isSingular && Rect{{}, getContentSize()}.contains(toWorld.inverse() * world);
}

bool Widget::beginTouch(Touch& touch) {
    if (!enabled || !hitTest(touch.getLocation())) return false;
    if (finger && !allowsFingerChange()) return true;  // claims a second finger, but ignores it
    finger = touch.getID();
    setHighlighted(true);
    onTouch(touch, TouchPhase::Began);
    dispatchTouch(TouchPhase::Began);
    return true;
}

void Widget::continueTouch(Touch& touch, TouchPhase phase) {
    if (touch.getID() != finger) return;
    const bool inside = enabled && isVisibleInTree() && hitTest(touch.getLocation());
    const bool hasEnded = phase != TouchPhase::Moved;
    if (hasEnded) finger.reset();
    setHighlighted(inside && !hasEnded);
    onTouch(touch, phase);

    // A touch that is released outside the widget counts as cancelled.
    const bool tapped = phase == TouchPhase::Ended && inside;
    dispatchTouch(hasEnded && !tapped ? TouchPhase::Cancelled : phase);
    if (tapped && isRunning()) dispatchClick();
}

void Widget::click() {
    if (!enabled) return;
    const RefPtr<Widget> kept = this;
    dispatchTouch(TouchPhase::Began);
    dispatchTouch(TouchPhase::Ended);
    dispatchClick();
}

void Widget::dispatchClick() {
    onClick();
    if (const ClickCallback callback = clickCallback) callback(*this);
}

void Widget::cancelTouch() {
    if (!finger) return;
    Touch touch(*std::exchange(finger, std::nullopt), {});
    setHighlighted(false);
    onTouch(touch, TouchPhase::Cancelled);
}

void Widget::setHighlighted(bool on) {
    if (highlighted == on) return;
    highlighted = on;
    onHighlight(on);
}

void Widget::onExit() {
    Node::onExit();
    cancelTouch();
}

// Copies are called, since a callback may replace itself.

void Widget::dispatchTouch(TouchPhase phase) {
    if (const TouchCallback callback = touchCallback) callback(*this, phase);
}

void Widget::dispatchEvent(int event) {
    if (const EventCallback callback = eventCallback) callback(*this, event);
}

}  // namespace ui
