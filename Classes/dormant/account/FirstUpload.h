#pragma once

#include <functional>

// Progress from before the server kept it follows the player there.
void firstLoginUpload(std::function<void(bool)> done);
