#pragma once

#include "engine/scene/Layer.h"
#include "ui/base/SceneOwner.h"

// The base of nearly every screen and pop-up: shows one scene file, finds its widgets by name, hears what they report.
class BaseLayer : public Layer, public SceneOwner {
public:
    // Loads the scene file as `rootNode` and fits it to the window; without `fullWindow` it stays 1136 wide.
    // An animation "ON" opens the screen.
    void initRootNode(const std::string& path, bool fullWindow);
    // Removes the layer at once. What it showed closes in the file's animation "OFF", or fades, and keeps a hasty
    // second tap from what lies behind.
    void leave();

    // The layer hears one touch at a time, or all fingers at once. It lets touches pass on.
    void setTouchEnabled(bool on);
    void setTouchesEnabled(bool on);
    virtual void addKeyboardEventListener();
    virtual void removeKeyboardEventListener();
    virtual void keyBackCallBack() {}
    void onKeyReleased(int key) override;

private:
    void setTouchListener(RefPtr<Listener> listener);

    RefPtr<Listener> keyboardListener;
};
