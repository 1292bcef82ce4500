#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdlib>
#include <thread>

#include "engine/sound/Sound.h"
#include "kit/Files.h"
#include "tests/support/Errors.h"
#include "tests/support/Places.h"

namespace {

// Records the next samples of the mixed output, left channel.
std::vector<int> record(size_t count) {
    struct Tape {
        std::vector<int> samples;
        std::atomic<size_t> length = 0;
    } tape;
    const auto hear = [](void* user, Uint8* bytes, int size) {
        Tape& tape = *static_cast<Tape*>(user);
        const auto* sides = reinterpret_cast<const int16_t*>(bytes);
        for (int i = 0; i < size / 2; i += 2) tape.samples.push_back(sides[i]);
        tape.length = tape.samples.size();
    };
    Mix_SetPostMix(hear, &tape);
    while (tape.length < count) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Mix_SetPostMix(nullptr, nullptr);
    return tape.samples;
}

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        Files::setPackageRoot(assetFile());
        Files::setSearchPaths({"ResourcesV300"});
        sound.onStart = [this](const std::string& name) { started += name + " "; };
    }
    ~SoundTest() override {
        sound.onStart = nullptr;
        sound.stopMusic();
        sound.stopAllEffects();
        Files::setSearchPaths({});
    }
    // Simulates a machine without a sound device. Only the game's own log may report that.
    static Sound& open() {
        setenv("SDL_AUDIODRIVER", "alsa", 1);
        setenv("ALSA_CONFIG_PATH", "/dev/null", 1);
        testing::internal::CaptureStderr();
        Sound& sound = Sound::In();
        EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
        return sound;
    }

    Sound& sound = open();
    std::string started;
};

}  // namespace

// MP3 files start and end with some silence, which the player has to skip.
TEST_F(SoundTest, StartsAtOnceAndRepeatsWithoutAGap) {
    const std::string stroke = "sounds/HitM.mp3";
    Mix_Chunk* once = Mix_LoadWAV(Files::fullPath(stroke).c_str());
    ASSERT_TRUE(once);
    const size_t length = once->alen / 4;
    const auto* samples = reinterpret_cast<const int16_t*>(once->abuf);
    EXPECT_TRUE(std::any_of(samples, samples + 100, [](int sample) { return std::abs(sample) > 200; }));
    Mix_FreeChunk(once);

    sound.setMusicVolume(1);
    sound.playMusic(stroke, true);
    const std::vector<int> heard = record(2 * length);
    for (size_t i = 0; i < length; ++i) ASSERT_NEAR(heard[i], heard[i + length], 2) << "at " << i;
}

TEST_F(SoundTest, SwitchesMusicInOneStep) {
    sound.playMusic("sounds/MainMusic1.mp3", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.stopMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.playMusic("sounds/MainMusic2.mp3", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    EXPECT_EQ(started, "sounds/MainMusic1.mp3 sounds/MainMusic2.mp3 ");
}

TEST_F(SoundTest, EffectsHaveIdsAndStopOneByOne) {
    std::thread worker([this] {
        for (const char* name : {"sounds/Smash.mp3", "sounds/button.mp3"}) sound.preloadEffect(name);
    });
    const int crowd = sound.playEffect("sounds/button.mp3", true);
    const int smash = sound.playEffect("ResourcesV300/sounds/Smash.mp3", true);
    worker.join();
    EXPECT_GT(crowd, 0);
    EXPECT_GT(smash, crowd);
    EXPECT_EQ(Mix_Playing(-1), 2);
    sound.stopEffect(crowd);
    sound.stopEffect(crowd);
    sound.stopEffect(0);
    EXPECT_EQ(Mix_Playing(-1), 1);
    sound.stopAllEffects();
    EXPECT_EQ(Mix_Playing(-1), 0);

    expectErrors(1);  // logged once, however often the file is missing
    EXPECT_EQ(sound.playEffect("sounds/nothing.mp3"), 0);
    EXPECT_EQ(sound.playEffect("sounds/nothing.mp3"), 0);
    EXPECT_EQ(started, "sounds/button.mp3 ResourcesV300/sounds/Smash.mp3 ");
}

TEST_F(SoundTest, NothingIsHeardInTheBackground) {
    sound.setEffectsVolume(1);
    sound.playMusic("sounds/MainMusic1.mp3", true);
    sound.playEffect("sounds/Smash.mp3", true);
    sound.setSilent(true);
    const std::vector<int> heard = record(1000);
    EXPECT_TRUE(std::all_of(heard.begin(), heard.end(), [](int sample) { return sample == 0; }));
    sound.setSilent(false);
    EXPECT_FALSE(Mix_PausedMusic());
    EXPECT_EQ(Mix_Paused(-1), 0);
}
