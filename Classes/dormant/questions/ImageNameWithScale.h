#pragma once

#include <string>

namespace CommonModels {

// A picture by its name, and how large it is shown.
struct ImageNameWithScale {
    std::string name;
    float scale = 1;
};

}  // namespace CommonModels
