#pragma once

#include <string>

#include "engine/tree/Node.h"
#include "engine/ui/Widget.h"

namespace scene {
struct Node;
}

// Finds the functions behind the callback names that a scene file gives its widgets. An empty one binds nothing.
class WidgetCallbackHandler {
public:
    virtual ~WidgetCallbackHandler() = default;
    virtual ui::TouchCallback onLocateTouchCallback(const std::string& name) = 0;
    virtual ui::ClickCallback onLocateClickCallback(const std::string& name) = 0;
    virtual ui::EventCallback onLocateEventCallback(const std::string& name) = 0;
};

// Makes the nodes of one custom class that scene files name.
class NodeReader {
public:
    virtual ~NodeReader() = default;
    // Makes the node and gives it the stored properties; its children follow later. Null when that failed.
    virtual RefPtr<Node> createNodeWithFlatBuffers(const scene::Node& options) = 0;

protected:
    static void setPropsWithFlatBuffers(Node& node, const scene::Node& options);
};

// Screens are data: a scene file describes a tree of nodes and the animations that move them.
class SceneFile {
public:
    using Accessor = NodeReader* (*)();

    // A new tree, or null with a log line. Callback names are looked up at the nearest custom node around the widget
    // that is a handler, else at the one given here.
    static RefPtr<Node> load(const std::string& path, WidgetCallbackHandler* handler = nullptr);
    // "ShopNodeReader" makes the nodes of class "ShopNode". A later one replaces an earlier one.
    static void registerReader(const std::string& name, Accessor reader);
    // For tools and tests that look at scenes without a game around them: classes that nobody reads are plain nodes.
    static void setStandIns(bool on);

    // The number of the text that stands in a node of a scene file, 0 when it is not to be localised.
    static int getTextId(Node& node);

    // Gives every node of a tree its place and size by its layout rules, from the outside in.
    static void doLayout(Node& root);
};
