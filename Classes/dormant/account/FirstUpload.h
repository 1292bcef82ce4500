#pragma once

#include <functional>

// Uploads progress that old versions stored only on the device. The game stores it on the server.
void firstLoginUpload(std::function<void(bool)> done);
