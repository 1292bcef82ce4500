#pragma once

#include "engine/loop/Touch.h"
#include "engine/scene/Node.h"

namespace ui {

using TouchCallback = std::function<void(Node& sender, TouchPhase phase)>;
using ClickCallback = std::function<void(Node& sender)>;
using EventCallback = std::function<void(Node& sender, int event)>;

// A node that takes touches. Every setter of a callback replaces the earlier one; an empty function removes it.
class Widget : public Node {
public:
    bool init() override;

    bool isEnabled() const { return enabled; }
    // A disabled widget lets touches pass.
    virtual void setEnabled(bool on);
    bool isTouchEnabled() const { return touchable; }
    void setTouchEnabled(bool on) { touchable = on; }
    bool isSwallowTouches() const;
    void setSwallowTouches(bool swallow);
    bool isHighlighted() const { return highlighted; }

    void addTouchEventListener(TouchCallback callback) { touchCallback = std::move(callback); }
    // A click is a touch that is released inside.
    void addClickEventListener(ClickCallback callback) { clickCallback = std::move(callback); }
    // Selected, changed, scrolled: the codes are those of the widget.
    void addEventListener(EventCallback callback) { eventCallback = std::move(callback); }

    // Where the middle, or whatever the anchor is, stands in shares of the parent's size; acts at once.
    void setPositionPercent(Vec2 share);

    virtual bool hitTest(Vec2 world) const;

protected:
    // What the finger does to the look.
    virtual void onHighlight(bool /*on*/) {}
    virtual void onTouch(Touch& touch, TouchPhase phase);
    void report(int event);

private:
    void tell(TouchPhase phase);

    RefPtr<Listener> listener;
    TouchCallback touchCallback;
    ClickCallback clickCallback;
    EventCallback eventCallback;
    bool enabled = true, touchable = false, highlighted = false;
};

}  // namespace ui
