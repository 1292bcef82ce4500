#pragma once

#include <optional>

#include "engine/tree/Node.h"
#include "engine/tree/Touch.h"

namespace ui {

using TouchCallback = std::function<void(Node& sender, TouchPhase phase)>;
using ClickCallback = std::function<void(Node& sender)>;
using EventCallback = std::function<void(Node& sender, int event)>;

// A node that takes touches. Every setter of a callback replaces the earlier one; an empty function removes it.
class Widget : public Node {
public:
    bool isEnabled() const { return enabled; }
    // A disabled widget lets touches pass.
    virtual void setEnabled(bool on);
    bool isTouchEnabled() const { return touchable; }
    void setTouchEnabled(bool on);
    // Whether a touch that this widget takes is kept from what lies behind it. On, unless told otherwise.
    bool isSwallowTouches() const { return swallows; }
    void setSwallowTouches(bool swallow);
    // Whether a finger is on it.
    bool isHighlighted() const { return highlighted; }

    void addTouchEventListener(TouchCallback callback) { touchCallback = std::move(callback); }
    // A click is a touch that is released inside.
    void addClickEventListener(ClickCallback callback) { clickCallback = std::move(callback); }
    bool hasClickEventListener() const { return bool(clickCallback); }
    // A click without a finger: a key, say, stands for the widget.
    void click();
    // Selected, changed, scrolled: the codes are those of the widget.
    void addEventListener(EventCallback callback) { eventCallback = std::move(callback); }

    virtual bool hitTest(Vec2 world) const;

    void onExit() override;

protected:
    // What the finger does to the look.
    virtual void onHighlight(bool /*on*/) {}
    // Every phase of the one finger that the widget follows, before the game's callbacks.
    virtual void onTouch(Touch& /*touch*/, TouchPhase /*phase*/) {}
    // Whether a second finger may take the place of the one that it follows.
    virtual bool takesNextFinger() const { return false; }
    // A tap has ended inside, before the click is told.
    virtual void onClick() {}
    void report(int event);
    Listener& getListener();

private:
    bool began(Touch& touch);
    void goOn(Touch& touch, TouchPhase phase);
    void letGo();
    void clicked();
    void highlight(bool on);
    void tell(TouchPhase phase);

    RefPtr<Listener> listener;  // made when touch is switched on for the first time
    TouchCallback touchCallback;
    ClickCallback clickCallback;
    EventCallback eventCallback;
    std::optional<int> finger;  // that it follows
    bool enabled = true, touchable = false, swallows = true, highlighted = false;
};

}  // namespace ui
