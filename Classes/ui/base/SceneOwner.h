#pragma once

#include <string>

#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"

// Base of screens, nodes and effects that load a scene file: finds widgets by name, plays animations and receives the
// widgets' events. The static functions do the same for any other node.
class SceneOwner : public WidgetCallbackHandler {
public:
    // Loads a node tree from a scene file, with texts in the player's language: a cell, a tile, a badge.
    static RefPtr<Node> load(const std::string& path, WidgetCallbackHandler* handler = nullptr);
    // The first node of this name in a subtree, parents before children, or null.
    static Node* getNodeByName(Node* start, const std::string& name);
    // The same for a required widget. If it is missing, logs an error and returns an invisible substitute, with which
    // the screen still works.
    template <class T> static T* find(Node* start, const std::string& name) {
        if (T* found = dynamic_cast<T*>(getNodeByName(start, name))) return found;
        const RefPtr<T> substitute = make<T>();
        addSubstitute(start, substitute, name);
        return substitute;
    }
    template <class T> T* find(const std::string& name) const { return find<T>(rootNode, name); }

    // Sets what a tap on a widget does, and its sound.
    static void onTap(ui::Widget& widget, std::function<void()> action, const char* sound = "button");
    static void onTap(Node* start, const std::string& name, std::function<void()> action,
                      const char* sound = "button") {
        onTap(*find<ui::Widget>(start, name), std::move(action), sound);
    }
    void onTap(const std::string& name, std::function<void()> action, const char* sound = "button") const {
        onTap(rootNode, name, std::move(action), sound);
    }

    // Plays an animation of the scene file from which the node came.
    static void play(Node* node, const std::string& animation, bool loop = false);
    void play(const std::string& animation, bool loop = false);

    ui::TouchCallback onLocateTouchCallback(const std::string& name) override;
    ui::ClickCallback onLocateClickCallback(const std::string& name) override;
    ui::EventCallback onLocateEventCallback(const std::string& name) override;
    virtual void onTouch(Node& /*sender*/, TouchPhase) {}
    virtual void onClick(Node& /*sender*/, const std::string& /*name*/) {}
    virtual void onEvent(Node& /*sender*/, int /*event*/) {}

protected:
    // Loads `rootNode` and `timeline`. If that fails, the screen is empty, but can still be left.
    void load(Node& owner, const std::string& path);

    RefPtr<Node> rootNode;
    RefPtr<Timeline> timeline;  // of the scene file; null until it is loaded

private:
    static void addSubstitute(Node* start, Node* substitute, const std::string& name);
};
