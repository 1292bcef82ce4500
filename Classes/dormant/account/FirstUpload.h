#pragma once

#include <functional>

// Progress from before the server kept it follows the player there. The game keeps none on the device alone.
void firstLoginUpload(std::function<void(bool)> done);
