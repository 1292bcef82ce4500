#pragma once

#include "engine/tree/Node.h"

class WidgetCallbackHandler;
namespace scene {
struct Node;
}

// Applies one entry of a scene file to a node. Properties that the entry omits stay unchanged, so an entry that inserts
// another file only overrides what it names.
class SceneProperties {
public:
    // A plain node or widget of the entry's kind.
    static RefPtr<Node> createNode(const scene::Node& entry);
    static void apply(Node& node, const scene::Node& entry);
    // Looks up the callbacks that the entry names.
    static void bind(Node& node, const scene::Node& entry, WidgetCallbackHandler* handler);
};
