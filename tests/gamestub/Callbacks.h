#pragma once

#include <string>

// The host's callbacks since the last call of this function: the name of each, followed by its arguments.
std::string takeCallbacks();
