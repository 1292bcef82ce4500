#pragma once

#include <string>

#include "engine/scene/SceneFile.h"
#include "engine/scene/Timeline.h"

// What screens, nodes and effects that show a scene file have in common: its widgets by name, its animations, and what
// the widgets report. The static functions do the same for any other node.
class SceneOwner : public WidgetCallbackHandler {
public:
    // A tree from a scene file, with its texts in the player's language: a cell, a tile, a badge.
    static RefPtr<Node> load(const std::string& path, WidgetCallbackHandler* handler = nullptr);
    // The first node of this name in a subtree, parents before children, or null.
    static Node* getNodeByName(Node* start, const std::string& name);
    // The same for what must be there. A missing widget is an error in the log, and one that nobody sees takes its
    // place: the screen works on without it.
    template <class T> static T* find(Node* start, const std::string& name) {
        if (T* found = dynamic_cast<T*>(getNodeByName(start, name))) return found;
        const RefPtr<T> substitute = make<T>();
        useInstead(start, substitute, name);
        return substitute;
    }
    template <class T> T* find(const std::string& name) const { return find<T>(rootNode, name); }

    // What happens when a button, or any other widget, is tapped. It sounds like a button unless told otherwise.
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
    // Makes `rootNode` from a file. One that does not load gives an empty screen, which can still be left.
    void load(Node& owner, const std::string& path);

    RefPtr<Node> rootNode;
    RefPtr<Timeline> timeline;  // of the scene file; null without one

private:
    static void useInstead(Node* start, Node* substitute, const std::string& name);
};
