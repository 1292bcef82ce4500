#pragma once

#include "engine/tree/Node.h"

class WidgetCallbackHandler;
namespace scene {
struct Node;
}

// Puts the values of one record of a scene file into a node. What the record leaves out stays as it is, so that an
// entry for a nested file only changes what it names.
class SceneProperties {
public:
    // A plain node or widget of the record's kind.
    static RefPtr<Node> createNode(const scene::Node& record);
    static void apply(Node& node, const scene::Node& record);
    static void bind(Node& node, const scene::Node& record, WidgetCallbackHandler* handler);
};
