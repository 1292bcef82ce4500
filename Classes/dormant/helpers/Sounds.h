#pragma once

#include <string>

// What core/SoundControl.h leaves out: Ogg files, and sounds that pause. As far as the player wants to hear them.

// The same as myPlayEffect() for a sound that comes as an Ogg file.
int myPlayEffectOgg(const std::string& name, bool loop = false);
void myResumeAllEffects();
// Effects only, whatever the player's switch says.
void myStopAll();
void myPauseBackgroundMusic();
void myResumeBackgroundMusic();
