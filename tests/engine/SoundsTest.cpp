/*
 * Checks the shared Sound object against SDL_mixer's own state and its mixed output. The fixture
 * opens Sound with no usable device, points Files at the game's assets and collects the names
 * passed to onStart. record() taps the mixer from the audio thread while the test thread waits.
 * The fixture's destructor stops all playback, since Sound outlives each test.
 */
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
#include "tests/support/Paths.h"

namespace {

// Records the next samples of the mixed output, left channel.
std::vector<int> record(size_t count) {
    struct Recording {
        std::vector<int> samples;
        // The waiting thread watches this counter instead of the vector, which the audio thread
        // may be reallocating.
        std::atomic<size_t> length = 0;
    } recording;
    const auto onSamples = [](void* user, Uint8* bytes, int size) {
        Recording& recording = *static_cast<Recording*>(user);
        const auto* interleaved = reinterpret_cast<const int16_t*>(bytes);
        // The size is in bytes. Halving it gives the number of 16-bit samples, and every second
        // one belongs to the left channel.
        for (int i = 0; i < size / 2; i += 2) recording.samples.push_back(interleaved[i]);
        recording.length = recording.samples.size();
    };
    Mix_SetPostMix(onSamples, &recording);
    while (recording.length < count) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    // The hook writes into a local variable, so it has to be gone before the function returns. The
    // mixer delivers whole buffers, so the result can be longer than requested.
    Mix_SetPostMix(nullptr, nullptr);
    return recording.samples;
}

class SoundTest : public testing::Test {
protected:
    SoundTest() {
        Files::setPackageRoot(assetFile());
        Files::setSearchPaths({"ResourcesV300"});
        sound.onStart = [this](const std::string& name) { started += name + " "; };
    }
    ~SoundTest() override {
        // The function captures this fixture, so it must not stay behind in the shared object.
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
TEST_F(SoundTest, StartsAtOnceAndLoopsWithoutAGap) {
    const std::string stroke = "sounds/HitM.mp3";
    Mix_Chunk* once = Mix_LoadWAV(Files::fullPath(stroke).c_str());
    ASSERT_TRUE(once);
    // A stereo frame takes 4 bytes, two for each channel. The result therefore matches the indices
    // of record(), which keeps one sample per frame.
    const size_t length = once->alen / 4;
    const auto* samples = reinterpret_cast<const int16_t*>(once->abuf);
    // These 100 values are the first 50 stereo frames. One of them must already be audible.
    EXPECT_TRUE(std::any_of(samples, samples + 100, [](int sample) { return std::abs(sample) > 200; }));
    Mix_FreeChunk(once);

    sound.setMusicVolume(1);
    sound.playMusic(stroke, true);
    const std::vector<int> played = record(2 * length);
    // The second pass must repeat the first almost exactly. A gap at the loop point would shift
    // it. The assertion stops at the first difference instead of reporting thousands.
    for (size_t i = 0; i < length; ++i) ASSERT_NEAR(played[i], played[i + length], 2) << "at " << i;
}

TEST_F(SoundTest, MusicStartsAndStopsAtOnce) {
    sound.playMusic("sounds/MainMusic1.mp3", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    sound.stopMusic();
    EXPECT_FALSE(sound.isMusicPlaying());
    sound.playMusic("sounds/MainMusic2.mp3", true);
    EXPECT_TRUE(sound.isMusicPlaying());
    EXPECT_EQ(started, "sounds/MainMusic1.mp3 sounds/MainMusic2.mp3 ");
}

TEST_F(SoundTest, EffectsStopById) {
    // The worker loads the same two files while this thread plays them, in the opposite order, so
    // either thread may be first to need a file.
    std::thread worker([this] {
        for (const char* name : {"sounds/Smash.mp3", "sounds/button.mp3"}) sound.preloadEffect(name);
    });
    const int button = sound.playEffect("sounds/button.mp3", true);
    // A path that already contains the search folder works too, and onStart reports the name as it
    // was passed.
    const int smash = sound.playEffect("ResourcesV300/sounds/Smash.mp3", true);
    worker.join();
    EXPECT_GT(button, 0);
    EXPECT_GT(smash, button);
    EXPECT_EQ(Mix_Playing(-1), 2);
    sound.stopEffect(button);
    // Stopping an effect twice, or stopping 0, the id of a failed start, must leave the other
    // effect playing.
    sound.stopEffect(button);
    sound.stopEffect(0);
    EXPECT_EQ(Mix_Playing(-1), 1);
    sound.stopAllEffects();
    EXPECT_EQ(Mix_Playing(-1), 0);
    EXPECT_EQ(started, "sounds/button.mp3 ResourcesV300/sounds/Smash.mp3 ");
}

TEST_F(SoundTest, MissingSoundsAreLoggedOnce) {
    expectErrors(1);
    EXPECT_EQ(sound.playEffect("sounds/nothing.mp3"), 0);
    // The second failure returns 0 again but adds no log entry, as one error is expected in all.
    EXPECT_EQ(sound.playEffect("sounds/nothing.mp3"), 0);
    EXPECT_EQ(started, "");
}

TEST_F(SoundTest, IsSilentInTheBackground) {
    sound.setEffectsVolume(1);
    sound.playMusic("sounds/MainMusic1.mp3", true);
    sound.playEffect("sounds/Smash.mp3", true);
    sound.setSilent(true);
    // record() returns only if the mixer keeps running, so being silent means mixing zeros, not
    // halting the output.
    const std::vector<int> played = record(1000);
    EXPECT_TRUE(std::all_of(played.begin(), played.end(), [](int sample) { return sample == 0; }));
    sound.setSilent(false);
    EXPECT_FALSE(Mix_PausedMusic());
    EXPECT_EQ(Mix_Paused(-1), 0);
}
