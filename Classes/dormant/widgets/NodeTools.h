#pragma once

#include <string>

#include "engine/ui/Button.h"

class Sprite;
class WScrollView_raw;
namespace ui {
class ListView;
}

// What can be done with any node, whatever screen it is on.

// As handelWithFile() does it, but fonts and sizes stay as they are.
void translateOnly(Node& node);
// Tints all descendants of a node, but not the node itself.
void setColorOfNode(Node& node, Color3B colour);
// A picture of this size with the node in its middle, as it looks now. Nothing is blurred yet: that is SpriteBlur's.
RefPtr<Sprite> getBlurNode(Node* node, Size size);
// Whether something in the container of a list is in sight.
bool isNodeVisible(const WScrollView_raw& list, const Node& node);
// Rolls from the first item of a list to this one, and takes the longer the farther it is.
void startRollRank(ui::ListView& list, int item);

class Tools {
public:
    // A button with one picture for all its looks, which grows under the finger.
    static ui::Button* createScaleButton(const std::string& picture, Vec2 position, Node* parent,
                                         ui::ClickCallback onClick);
};
