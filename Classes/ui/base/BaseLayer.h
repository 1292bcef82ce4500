#pragma once

#include "engine/loop/Layer.h"
#include "ui/base/SceneOwner.h"
#include "ui/base/ZOrder.h"

// Base class of nearly all screens and pop-ups: loads a scene file, finds its widgets by name, receives their events,
// and handles the back key while it is on top.
class BaseLayer : public Layer, public SceneOwner {
public:
    static constexpr ZOrder zOrder = ZOrder::PopUps;

    // Loads the scene file as `rootNode` and fits it to the window; without `fullWindow` it stays 1136 wide. Plays its
    // animation "ON", if it has one. Its close button ("CloseBtn", "ButtonClose", …) leaves the screen, unless it gets
    // another handler.
    void initRootNode(const std::string& path, bool fullWindow);
    // Removes the layer at once. A `ClosingAnimation` plays its animation "OFF", or fades it out, and blocks a double
    // tap.
    void leave();

    // Handles the back key: clicks the close button, if that is visible and enabled. A screen without one leaves,
    // unless there is nothing behind it. Override it for anything else.
    virtual void keyBackCallBack();
    // Switch it off for a part of another screen, which then handles the back key. Call it before adding the layer.
    void setBackEnabled(bool on) { handlesBack = on; }

    // Whether the layer itself receives touches; it doesn't swallow them.
    void setTouchEnabled(bool on);
    // Receives all keys except the back key.
    virtual void addKeyboardEventListener();

    void onEnter() override;
    void onExit() override;

protected:
    RefPtr<Listener> keyboardListener;

private:
    ui::Widget* findCloseButton() const;
    // Calls leave(), unless there is nothing behind this screen.
    void goBack();
    void setTouchListener(RefPtr<Listener> listener);

    bool handlesBack = true;
};
