#pragma once

#include <string>

#include "engine/tree/Node.h"
#include "engine/ui/Widget.h"

namespace scene {
struct Node;
}

// Maps the callback names in a scene file to functions. An empty function binds nothing.
class WidgetCallbackHandler {
public:
    virtual ~WidgetCallbackHandler() = default;
    virtual ui::TouchCallback onLocateTouchCallback(const std::string& name) = 0;
    virtual ui::ClickCallback onLocateClickCallback(const std::string& name) = 0;
    virtual ui::EventCallback onLocateEventCallback(const std::string& name) = 0;
};

// Factory for the nodes of one custom class in scene files.
class NodeReader {
public:
    virtual ~NodeReader() = default;
    // Creates the node with its stored properties; children are added later. Null on failure.
    virtual RefPtr<Node> createNodeWithFlatBuffers(const scene::Node& options) = 0;

protected:
    static void setPropsWithFlatBuffers(Node& node, const scene::Node& options);
};

// Builds node trees from scene files, which describe screens and their animations.
class SceneFile {
public:
    using Accessor = NodeReader* (*)();

    // A new tree; null if the file can't be loaded. Callback names are resolved by the nearest enclosing custom node
    // that is a WidgetCallbackHandler, else by the given handler.
    static RefPtr<Node> load(const std::string& path, WidgetCallbackHandler* handler = nullptr);
    // "ShopNodeReader" makes the nodes of class "ShopNode". A later one replaces an earlier one.
    static void registerReader(const std::string& name, Accessor reader);
    // For tools and tests that load scenes without the game: classes without a reader become plain nodes.
    static void allowUnknownClasses(bool on);

    // Id of the localised text that the scene file gives a node, 0 for none.
    static int getTextId(Node& node);

    // Applies the layout rules to a whole tree, parents first.
    static void doLayout(Node& root);
};
