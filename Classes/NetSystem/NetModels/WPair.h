#pragma once

#include <string>

#include "kit/Value.h"

// One entry of what the server keeps for the player.
struct WPair {
    std::string key;
    Value value;

    bool operator==(const WPair&) const = default;
};
