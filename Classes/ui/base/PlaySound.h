#pragma once

#include <string>

#include "engine/sound/Sound.h"

// An effect by its name, until the game has its sound control with the player's switches.
inline void playSound(const std::string& name) { Sound::In().playEffect("ResourcesV300/sounds/" + name + ".mp3"); }
