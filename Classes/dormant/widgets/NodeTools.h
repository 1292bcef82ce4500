#pragma once

#include <string>

#include "engine/ui/Button.h"

class Sprite;
class WScrollView_raw;
namespace ui {
class ListView;
}

// Helpers for any node.

// Translates all texts below a node like handelWithFile(), but keeps fonts and sizes.
void translateOnly(Node& node);
// Tints all descendants of a node, but not the node itself.
void setColorOfNode(Node& node, Color3B colour);
// Renders a node to a sprite of this size, with the node's position at its centre. Doesn't blur it; SpriteBlur does.
RefPtr<Sprite> getBlurNode(Node* node, Size size);
// Whether a node in the list's container is in the visible area.
bool isNodeVisible(const WScrollView_raw& list, const Node& node);
// Scrolls to this item, in 0.7 seconds for each item before it.
void startRollRank(ui::ListView& list, int item);

class Tools {
public:
    // A button with the same picture for all states, which grows while it is pressed.
    static ui::Button* createScaleButton(const std::string& picture, Vec2 position, Node* parent,
                                         ui::ClickCallback onClick);
};
