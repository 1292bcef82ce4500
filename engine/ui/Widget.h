#pragma once

#include <optional>

#include "engine/tree/Node.h"
#include "engine/tree/Touch.h"

namespace ui {

using TouchCallback = std::function<void(Node& sender, TouchPhase phase)>;
using ClickCallback = std::function<void(Node& sender)>;
using EventCallback = std::function<void(Node& sender, int event)>;

// Base class of nodes that react to touches. Setting a callback replaces the earlier one; an empty function removes it.
class Widget : public Node {
public:
    bool isEnabled() const { return enabled; }
    // A disabled widget gets no touches; they go to what lies behind it.
    virtual void setEnabled(bool on);
    bool isTouchEnabled() const { return touchable; }
    void setTouchEnabled(bool on);
    // Whether a touch on this widget is kept from what lies behind it. On by default.
    bool isSwallowTouches() const { return swallows; }
    void setSwallowTouches(bool swallow);
    // Whether a finger is pressing it.
    bool isHighlighted() const { return highlighted; }

    void addTouchEventListener(TouchCallback callback) { touchCallback = std::move(callback); }
    // A click is a touch that is released inside.
    void addClickEventListener(ClickCallback callback) { clickCallback = std::move(callback); }
    bool hasClickEventListener() const { return bool(clickCallback); }
    // Simulates a click, for example for a key.
    void click();
    // Events such as selected, changed or scrolled; each widget class defines its own codes.
    void addEventListener(EventCallback callback) { eventCallback = std::move(callback); }

    virtual bool hitTest(Vec2 world) const;

    void onExit() override;

protected:
    // Called when isHighlighted() changes, to update the look.
    virtual void onHighlight(bool /*on*/) {}
    // Called for each phase of the tracked touch, before the game's callbacks.
    virtual void onTouch(Touch& /*touch*/, TouchPhase /*phase*/) {}
    // Whether a second finger may replace the tracked one.
    virtual bool allowsFingerChange() const { return false; }
    // Called on a click, before the game's callback.
    virtual void onClick() {}
    void dispatchEvent(int event);
    Listener& getListener();

private:
    bool beginTouch(Touch& touch);
    void continueTouch(Touch& touch, TouchPhase phase);
    void cancelTouch();
    void dispatchClick();
    void setHighlighted(bool on);
    void dispatchTouch(TouchPhase phase);

    RefPtr<Listener> listener;  // created when touch is first enabled
    TouchCallback touchCallback;
    ClickCallback clickCallback;
    EventCallback eventCallback;
    std::optional<int> finger;  // id of the tracked touch
    bool enabled = true, touchable = false, swallows = true, highlighted = false;
};

}  // namespace ui
