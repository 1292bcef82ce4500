#pragma once

#include <functional>

// Whether the player is shown a new reward, and a callback for when the pop-up closes.
struct ResourceDisplayModel {
    bool isShown = false;  // in the reward pop-up
    std::function<void()> onClose = nullptr;
};
