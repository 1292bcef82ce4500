#pragma once

#include <functional>
#include <string>

// The text of a level pass, as a server has it: downloaded once and kept until another address is asked for. Empty when
// it can't be had. The game makes its passes from its own tables.
void getLevelPassConfig(const std::string& url, const std::function<void(const std::string& text)>& onText);
