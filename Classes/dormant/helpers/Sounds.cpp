/*
 * Forwards calls to the sound engine if the player's switch for effects or music is on. Stopping
 * effects is exempt from this check.
 */
#include "dormant/helpers/Sounds.h"

#include "core/SoundControl.h"
#include "engine/sound/Sound.h"

int myPlayEffectOgg(const std::string& name, bool loop) {
    const bool isOn = SoundControl::sharedCenter()->effectsOn;
    // Returns 0 without reaching the sound engine if effects are off.
    return isOn ? Sound::In().playEffect("ResourcesV300/sounds/" + name + ".ogg", loop) : 0;
}

void myResumeAllEffects() {
    if (SoundControl::sharedCenter()->effectsOn) Sound::In().resumeAllEffects();
}

void myStopAll() { Sound::In().stopAllEffects(); }

void myPauseBackgroundMusic() {
    if (SoundControl::sharedCenter()->musicOn) Sound::In().pauseMusic();
}

void myResumeBackgroundMusic() {
    if (SoundControl::sharedCenter()->musicOn) Sound::In().resumeMusic();
}
