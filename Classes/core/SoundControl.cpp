/*
 * Plays music and effects by short name, and remembers volumes and on/off settings in the
 * key-value store. The single instance is created on first use, reads its settings then, and
 * passes the volumes on to the mixer. globalLoad() loads the common effects on a thread of its
 * own, which uses this object, so the destructor must wait for it. The two switches are checked
 * here, before a sound is started.
 */
#include "core/SoundControl.h"

#include <memory>

#include "engine/sound/Sound.h"
#include "kit/KeyValueStore.h"

namespace {

// Names relative to the sounds folder, without extension: "score/all" stands for
// ResourcesV300/sounds/score/all.mp3. They are loaded in this order. The play functions do not
// consult the list, so a new effect has to be added here only to be loaded ahead.
constexpr const char* preloadedEffects[] = {"AbilityAdd",
                                            "button",
                                            "buttonNormal",
                                            "buy",
                                            "ChestOpen",
                                            "ChestReward",
                                            "ChestReward-Special",
                                            "coin",
                                            "Equip",
                                            "Inject",
                                            "popUp",
                                            "SkillActive",
                                            "SkillUse",
                                            "SkillReady",
                                            "fail",
                                            "Panel_change",
                                            "count",
                                            "Scroll",
                                            "Crowd-Boo",
                                            "Crowd-Cheering",
                                            "HitL",
                                            "HitR",
                                            "HitH",
                                            "HitM",
                                            "HitL-halloween",
                                            "HitR-halloween",
                                            "HitH-halloween",
                                            "HitM-halloween",
                                            "Smash-halloween",
                                            "Strong Smash-halloween",
                                            "footstepL",
                                            "footstepR",
                                            "Smash",
                                            "Strong Smash",
                                            "betCoin",
                                            "Clothes-Pick",
                                            "Tips",
                                            "Entrance-Left",
                                            "Entrance-Right",
                                            "Out",
                                            "Set",
                                            "victoryver5",
                                            "crowd_new2",
                                            "losemix",
                                            "startver1",
                                            "score/all",
                                            "score/one",
                                            "score/two",
                                            "score/three",
                                            "score/four",
                                            "score/five",
                                            "score/six",
                                            "score/seven",
                                            "score/eight",
                                            "score/nine",
                                            "score/love",
                                            "score/game point2",
                                            "score/match point2",
                                            "score/service over",
                                            "Hitair",
                                            "slot_hit",
                                            "slot_spin",
                                            "boom"};

std::unique_ptr<SoundControl>& instance = *new std::unique_ptr<SoundControl>;  // leaked, as the mixer may end earlier

std::string fileOf(const std::string& name) { return "ResourcesV300/sounds/" + name + ".mp3"; }

}  // namespace

// Creates a new instance if the old one was destroyed, which reads the stored settings again.
SoundControl* SoundControl::sharedCenter() {
    if (!instance) instance = std::make_unique<SoundControl>();
    return instance.get();
}

// The only way to run the destructor, since the pointer itself is never destroyed. Pointers from
// sharedCenter() are invalid afterwards.
void SoundControl::destroyInstance() { instance.reset(); }

// Both switches are on until the store says otherwise.
SoundControl::SoundControl()
    : musicOn(KeyValueStore::getBool("voiceOn", true)), effectsOn(KeyValueStore::getBool("effectOn", true)) {
    // The setters also write the value back, so the default volumes are in the store after the
    // first start.
    setMusicVolumn(KeyValueStore::getFloat("musicVolumn", defaultMusicVolume));
    setSFXVolumn(KeyValueStore::getFloat("sfxVolumn", defaultEffectsVolume));
}

SoundControl::~SoundControl() {
    // Has to be set before the join, so that the thread stops after the effect it is loading
    // instead of going through the whole list.
    isClosing = true;
    // A std::thread that is destroyed while joinable ends the program. Waiting here also keeps the
    // thread from using this object after its end, and from loading effects while they are being
    // stopped below.
    if (preloader.joinable()) preloader.join();
    Sound::In().stopMusic();
    Sound::In().stopAllEffects();
}

// Takes effect at once and is stored on each call, whether or not music is switched on.
void SoundControl::setMusicVolumn(float volume) {
    Sound::In().setMusicVolume(volume);
    KeyValueStore::set("musicVolumn", volume);
}

void SoundControl::setSFXVolumn(float volume) {
    Sound::In().setEffectsVolume(volume);
    KeyValueStore::set("sfxVolumn", volume);
}

void SoundControl::globalLoad() {
    // A thread stays joinable after its work is done, until it is joined. As only the destructor
    // joins it, the effects are loaded once per instance, however often this is called.
    if (preloader.joinable()) return;
    // In the background, so the caller does not wait for the files. Capturing `this` relies on the
    // join in the destructor.
    preloader = std::thread([this] {
        for (const char* name : preloadedEffects) {
            // Checked before each file, so closing waits for one effect at most.
            if (isClosing) return;
            Sound::In().preloadEffect(fileOf(name));
        }
    });
}

int SoundControl::myPlayEffect(const std::string& name, bool loop) {
    // With effects off, nothing is played and the id is 0. Otherwise the id is the one that
    // myStopEffect() takes.
    return effectsOn ? Sound::In().playEffect(fileOf(name), loop) : 0;
}

void SoundControl::myStopEffect(int id) {
    if (effectsOn) Sound::In().stopEffect(id);
}

void SoundControl::myPlayBackgroundMusic(const std::string& name, bool loop) {
    // Music that is already playing goes on, even if another name is requested. To change the
    // track, call myStopBackMusic() first.
    if (musicOn && !Sound::In().isMusicPlaying()) Sound::In().playMusic(fileOf(name), loop);
}

// Does not depend on the music switch, so music that is still playing can be stopped after it was
// switched off.
void SoundControl::myStopBackMusic() { Sound::In().stopMusic(); }
