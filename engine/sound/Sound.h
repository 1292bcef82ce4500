#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

struct Mix_Chunk;

// Plays music and sound effects from MP3 files. Without a sound device it plays silently.
class Sound {
public:
    static Sound& In();

    // Reads and decodes an effect ahead of its first play. Thread-safe.
    void preloadEffect(const std::string& name) { findEffect(name); }

    // One piece at a time: a new one replaces the old. Loops repeat without a gap.
    void playMusic(const std::string& name, bool loop);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    // Also true while paused.
    bool isMusicPlaying() const;
    void setMusicVolume(float volume);

    // Returns an id for stopEffect(), 0 if nothing could be played.
    int playEffect(const std::string& name, bool loop = false);
    void stopEffect(int id);
    void stopAllEffects();
    void resumeAllEffects();
    void setEffectsVolume(float volume);

    // Pauses all sound, or resumes it. Music that was paused before stays paused.
    void setSilent(bool silent);

    // Called with the name of every sound that starts; for tests.
    std::function<void(const std::string& name)> onStart;

private:
    Sound();
    Mix_Chunk* findEffect(const std::string& name);

    std::mutex mutex;                           // guards the caches of loaded files
    std::map<std::string, Mix_Chunk*> effects;  // by full path
    std::vector<int> idOnChannel;
    int lastId = 0;
    bool musicWasPaused = false;  // before setSilent(true)
};
