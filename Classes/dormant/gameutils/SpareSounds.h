#pragma once

#include <string>

// More of what core/SoundControl.h does, as far as the player wants to hear it.

// The same as myPlayEffect() for a sound that comes as an Ogg file.
int myPlayEffectOgg(const std::string& name, bool loop = false);
void myResumeAllEffects();
// Effects only, whatever the player's switch says.
void myStopAll();
void myPauseBackgroundMusic();
void myResumeBackgroundMusic();
