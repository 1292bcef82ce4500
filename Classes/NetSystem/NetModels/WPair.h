#pragma once

#include <string>

#include "kit/Value.h"

// A name and its value, such as an entry of the player's key-value store on the server.
struct WPair {
    std::string key;
    Value value;

    bool operator==(const WPair&) const = default;
};
