#pragma once

#include <functional>

// How a reward shows itself, when the player gets something.
struct ResourceDisplayModel {
    bool isShown = false;  // in the reward pop-up
    std::function<void()> onClose = nullptr;
};
