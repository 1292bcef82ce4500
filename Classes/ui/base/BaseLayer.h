#pragma once

#include "engine/loop/Layer.h"
#include "ui/base/Height.h"
#include "ui/base/SceneOwner.h"

// The base of nearly every screen and pop-up: shows one scene file, finds its widgets by name, hears what they report,
// and has the back key while it lies on top.
class BaseLayer : public Layer, public SceneOwner {
public:
    static constexpr Height height = Height::PopUps;

    // Loads the scene file as `rootNode` and fits it to the window; without `fullWindow` it stays 1136 wide.
    // An animation "ON" opens the screen, its close button ("CloseBtn", "ButtonClose", …) leaves it.
    void initRootNode(const std::string& path, bool fullWindow);
    // Removes the layer at once. What it showed closes in the file's animation "OFF", or fades, and keeps a hasty
    // second tap from what lies behind.
    void leave();

    // Does what the close button does, and nothing while that is hidden or off. A screen without one leaves, unless
    // there is nothing behind it. Whoever wants something else says so.
    virtual void keyBackCallBack();
    // Off for what is a part of another screen, which then has the key. Before the layer is added.
    void setBackEnabled(bool on) { hasBack = on; }

    // The layer hears touches and lets them pass on.
    void setTouchEnabled(bool on);
    // All keys but the back key.
    virtual void addKeyboardEventListener();

    void onEnter() override;
    void onExit() override;

protected:
    RefPtr<Listener> keyboardListener;

private:
    ui::Widget* findCloseButton() const;
    // Leaves, unless there is nothing behind.
    void goBack();
    void setTouchListener(RefPtr<Listener> listener);

    bool hasBack = true;
};
