#pragma once

#include <string>

#include "engine/scene/Layer.h"
#include "engine/scene/SceneFile.h"

// The base of nearly every screen and pop-up: shows one scene file, finds its widgets by name, hears what they report.
class BaseLayer : public Layer, public WidgetCallbackHandler {
public:
    // Loads the scene file as `rootNode` and fits it to the window; without `fullWindow` it stays 1136 wide.
    void initRootNode(const std::string& path, bool fullWindow);

    // The first node of this name in a subtree, parents before children, or null.
    static Node* getNodeByName(Node* start, const std::string& name);

    // The layer hears one touch at a time, or all fingers at once. It lets touches pass on.
    void setTouchEnabled(bool on);
    void setTouchesEnabled(bool on);
    virtual void addKeyboardEventListener();
    virtual void removeKeyboardEventListener();
    virtual void keyBackCallBack() {}
    void onKeyReleased(int key) override;

    ui::TouchCallback onLocateTouchCallback(const std::string& name) override;
    ui::ClickCallback onLocateClickCallback(const std::string& name) override;
    ui::EventCallback onLocateEventCallback(const std::string& name) override;
    virtual void onTouch(Node& /*sender*/, TouchPhase) {}
    virtual void onClick(Node& /*sender*/, const std::string& /*name*/) {}
    virtual void onEvent(Node& /*sender*/, int /*event*/) {}

protected:
    // A widget that must be there: a missing one is an error in the log.
    template <class T>
    T* find(const std::string& name) const {
        return find<T>(rootNode, name);
    }
    template <class T>
    static T* find(Node* start, const std::string& name) {
        T* found = dynamic_cast<T*>(getNodeByName(start, name));
        if (!found) reportMissing(name);
        return found;
    }

    RefPtr<Node> rootNode;

private:
    static void reportMissing(const std::string& name);
    void setTouchListener(RefPtr<Listener> listener);

    RefPtr<Listener> keyboardListener;
};
