#pragma once

#include <functional>
#include <string>

// The text of the level pass, whose address the look-up tells: downloaded once and kept until there is another one.
// Empty when it can't be had. The game makes its passes from its own tables.
void getLevelPassConfig(const std::function<void(const std::string& text)>& onText);
