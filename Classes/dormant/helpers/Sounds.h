#pragma once

#include <string>

// Additions to core/SoundControl.h: Ogg files, and pausing. They respect the player's sound switches.

// Like myPlayEffect(), but for an Ogg file.
int myPlayEffectOgg(const std::string& name, bool loop = false);
void myResumeAllEffects();
// Stops all effects, but not the music.
void myStopAll();
void myPauseBackgroundMusic();
void myResumeBackgroundMusic();
