/*
 * Changes language, music and effects, and saves them on the device. Sound switches are saved at
 * once, but a language only when the screen closes, so stepping through several of them writes
 * nothing.
 */
#include "dormant/menu/MoreSettings.h"

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "match/tutorial/TutorialSystem.h"
#include "menu/settings/SettingLayer.h"
#include "simulation/Global.h"
#include "ui/base/Loading.h"

using Languages = MultiLanguageUtils;

void MoreSettings::changeLanguage(SettingLayer& screen, int step) {
    // Holds only while Indonesian is the last language of the enum.
    constexpr int count = int(MyLanguageType::Indonesian) + 1;
    // Adding `count` keeps the sum from going negative: step -1 from language 0 gives count - 1,
    // the last one.
    const int next = (int(Languages::getCurrentLanguageType()) + step + count) % count;
    Languages::setCurrentLanguageType(MyLanguageType(next));
    handelWithFile(&screen);
}

void MoreSettings::close(SettingLayer& screen, MyLanguageType before) {
    screen.leave();
    if (Languages::getCurrentLanguageType() == before) return;
    KeyValueStore::set("language", int(Languages::getCurrentLanguageType()));
    // Only reached after a real change, since the menu is then loaded anew in the new language.
    TutorialSystem::In().clearBtnTips();
    Loading::go(Loading::Menu);
}

void MoreSettings::showAbout(SettingLayer& screen) {
    // The disabled button marks the open tab, so the other two are enabled again.
    for (const char* tab : {"SettingBtn", "CommunitesBtn"}) screen.find<ui::Button>(tab)->setEnabled(true);
    screen.find<ui::Button>("AboutUSBtn")->setEnabled(false);
    screen.play("aboutUS");
}

void MoreSettings::switchMusic() {
    SoundControl& sound = *SoundControl::sharedCenter();
    sound.musicOn = !sound.musicOn;
    KeyValueStore::set("voiceOn", sound.musicOn);
    if (sound.musicOn) return sound.myPlayBackgroundMusic(musicTrack, true);
    // Switching music off also cuts effects that are still playing, though effectsOn stays as it
    // is.
    Sound::In().stopAllEffects();
    sound.myStopBackMusic();
}

void MoreSettings::switchEffects() {
    bool& isOn = SoundControl::sharedCenter()->effectsOn;
    isOn = !isOn;
    KeyValueStore::set("effectOn", isOn);
}
