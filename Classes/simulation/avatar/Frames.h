#pragma once

#include <string>
#include <vector>

#include "engine/tree/Sprite.h"

// Series of pictures that are drawn frame by frame: "Fire/f_%04d.png" with all its numbers.
std::vector<RefPtr<Picture>> findFrames(const std::string& pattern, int first, int last);

// Shows such a series over and over, 30 pictures a second.
RefPtr<Sprite> createLoop(const std::string& pattern, int last);
