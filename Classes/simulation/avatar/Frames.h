#pragma once

#include <string>
#include <vector>

#include "engine/tree/Sprite.h"

// Loads the frames of an animation: "Fire/f_%04d.png" with the numbers from `first` to `last`.
std::vector<RefPtr<Picture>> findFrames(const std::string& pattern, int first, int last);

// A sprite that loops such an animation, from number 0 on, at 30 frames a second.
RefPtr<Sprite> createLoop(const std::string& pattern, int last);
