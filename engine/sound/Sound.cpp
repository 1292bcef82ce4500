#include "engine/sound/Sound.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <dlfcn.h>

#include <algorithm>
#include <cstdlib>

#include "kit/Files.h"
#include "kit/Log.h"

namespace {

constexpr int maxSounds = 48;
constexpr int allChannels = -1;

void ignore(const char*, int, const char*, int, const char*, ...) {}

// Silences ALSA's many messages about a missing device; the game logs that in one line. Phones don't have the library.
void quietenAlsa() {
    const auto setHandler =
        reinterpret_cast<int (*)(decltype(&ignore))>(dlsym(RTLD_DEFAULT, "snd_lib_error_set_handler"));
    if (setHandler) setHandler(ignore);
}

bool openDevice() {
    constexpr int rate = 44100, stereo = 2;
    constexpr int buffer = 512;  // 12 ms of latency, so that effects match the picture
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 &&
           Mix_OpenAudioDevice(rate, AUDIO_S16SYS, stereo, buffer, nullptr, 0) == 0;
}

// A dummy device that plays in real time, so that music still ends and effect ids still work.
void openSilentDevice() {
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    openDevice();
}

int mixerVolume(float volume) { return int(std::clamp(volume, 0.0f, 1.0f) * MIX_MAX_VOLUME + 0.5f); }

// Loads outside of the lock, so that the main thread never waits for a worker's file. If two threads load the same
// file, the first result is kept.
template <class T, class Load, class Free>
T* findOrLoad(std::map<std::string, T*>& cache, std::mutex& mutex, const std::string& name, Load load, Free free) {
    const std::string path = Files::fullPath(name);
    {
        const std::lock_guard lock(mutex);
        if (const auto found = cache.find(path); found != cache.end()) return found->second;
    }
    T* loaded = load(path.c_str());
    if (!loaded)
        Log::error("can't load the sound %s: %s", name.c_str(), Files::exists(name) ? Mix_GetError() : "no such file");
    const std::lock_guard lock(mutex);
    const auto [entry, isFirst] = cache.try_emplace(path, loaded);
    if (!isFirst && loaded) free(loaded);
    return entry->second;
}

}  // namespace

Sound& Sound::In() {
    static Sound& sound = *new Sound;  // never destroyed: destructors at exit still use it
    return sound;
}

Sound::Sound() : idOnChannel(maxSounds) {
    quietenAlsa();
    if (!openDevice()) {
        Log::warning("no sound device, the game is silent: %s", SDL_GetError());
        openSilentDevice();
    }
    Mix_Init(MIX_INIT_MP3);
    Mix_AllocateChannels(maxSounds);
    std::atexit(Mix_CloseAudio);  // stops the mixer's thread before static data is destroyed
}

Mix_Chunk* Sound::findEffect(const std::string& name) {
    const auto load = [](const char* path) { return Mix_LoadWAV(path); };
    return findOrLoad(effects, mutex, name, load, Mix_FreeChunk);
}

// ---- Music

void Sound::playMusic(const std::string& name, bool loop) {
    // By full path. Not a member, since versions of SDL_mixer declare Mix_Music differently.
    static auto& pieces = *new std::map<std::string, Mix_Music*>;
    Mix_Music* piece = findOrLoad(pieces, mutex, name, Mix_LoadMUS, Mix_FreeMusic);
    if (!piece || Mix_PlayMusic(piece, loop ? -1 : 1) != 0) return;
    if (onStart) onStart(name);
}

void Sound::stopMusic() { Mix_HaltMusic(); }
void Sound::pauseMusic() { Mix_PauseMusic(); }
void Sound::resumeMusic() { Mix_ResumeMusic(); }
bool Sound::isMusicPlaying() const { return Mix_PlayingMusic(); }
void Sound::setMusicVolume(float volume) { Mix_VolumeMusic(mixerVolume(volume)); }

// ---- Effects

int Sound::playEffect(const std::string& name, bool loop) {
    Mix_Chunk* effect = findEffect(name);
    const int channel = effect ? Mix_PlayChannel(-1, effect, loop ? -1 : 0) : -1;
    if (channel < 0) return 0;
    if (onStart) onStart(name);
    return idOnChannel[channel] = ++lastId;
}

void Sound::stopEffect(int id) {
    const auto found = std::find(idOnChannel.begin(), idOnChannel.end(), id);
    if (id > 0 && found != idOnChannel.end()) Mix_HaltChannel(int(found - idOnChannel.begin()));
}

void Sound::stopAllEffects() { Mix_HaltChannel(allChannels); }
void Sound::resumeAllEffects() { Mix_Resume(allChannels); }
void Sound::setEffectsVolume(float volume) { Mix_Volume(allChannels, mixerVolume(volume)); }

// ---- Background

void Sound::setSilent(bool silent) {
    if (silent) {
        musicWasPaused = Mix_PausedMusic();
        Mix_Pause(allChannels);
        Mix_PauseMusic();
    } else {
        Mix_Resume(allChannels);
        if (!musicWasPaused) Mix_ResumeMusic();
    }
}
