#pragma once

#include <string>

// Additions to core/SoundControl.h. Nothing plays that the player has switched off.

// Like myPlayEffect(), but for an Ogg file.
int myPlayEffectOgg(const std::string& name, bool loop = false);
void myResumeAllEffects();
// Stops all effects, but not the music.
void myStopAll();
void myPauseBackgroundMusic();
void myResumeBackgroundMusic();
