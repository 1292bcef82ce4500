#pragma once

#include <string>

#include "engine/ui/Button.h"

class Tools {
public:
    // A button with one picture for all its looks, which grows under the finger.
    static ui::Button* createScaleButton(const std::string& picture, Vec2 position, Node* parent,
                                         ui::ClickCallback onClick);
};
