/*
 * Checks which sounds get started, and in what order, without needing an audio device. The fixture
 * selects SDL's dummy driver and hooks the engine's start callback, which appends each reported
 * name to one string that the tests compare.
 */
#include "core/SoundControl.h"

#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/sound/Sound.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "tests/support/Paths.h"

namespace {

class GameSound : public testing::Test {
protected:
    GameSound() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Files::setPackageRoot(packageFile());
        Sound::In().onStart = [this](const std::string& name) {
            // Cuts off the folder. sizeof counts the terminating null, hence the - 1:
            // "ResourcesV300/sounds/MainMusic1.mp3" is noted as "MainMusic1.mp3 ".
            played += name.substr(sizeof("ResourcesV300/sounds/") - 1) + ' ';
        };
    }
    ~GameSound() override {
        SoundControl::destroyInstance();
        // The callback captures this fixture, so it must not stay registered once the fixture is
        // gone.
        Sound::In().onStart = nullptr;
    }
    std::string played;
};

}  // namespace

TEST_F(GameSound, PlaysOneMusicAtATime) {
    SoundControl* sound = SoundControl::sharedCenter();
    sound->globalLoad();  // logs an error for each missing file
    EXPECT_FLOAT_EQ(KeyValueStore::getFloat("musicVolumn"), 0.35f);
    EXPECT_FLOAT_EQ(KeyValueStore::getFloat("sfxVolumn"), 0.75f);

    sound->myPlayBackgroundMusic("MainMusic1", true);
    sound->myPlayBackgroundMusic("MainMusic2", true);  // ignored while the first one plays
    sound->myStopBackMusic();
    sound->myPlayBackgroundMusic("MainMusic2", true);
    EXPECT_GT(sound->myPlayEffect("score/love"), 0);
    EXPECT_EQ(played, "MainMusic1.mp3 MainMusic2.mp3 score/love.mp3 ");
}

TEST_F(GameSound, CanBeSwitchedOff) {
    KeyValueStore::set("voiceOn", false);
    KeyValueStore::set("effectOn", false);
    SoundControl* sound = SoundControl::sharedCenter();
    EXPECT_EQ(sound->myPlayEffect("button"), 0);
    sound->myPlayBackgroundMusic("MainMusic1", true);
    EXPECT_EQ(played, "");
    // Removed again, or the switches would stay off for whatever reads the store next.
    KeyValueStore::remove("voiceOn");
    KeyValueStore::remove("effectOn");
}
