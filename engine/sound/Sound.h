#pragma once

#include <functional>
#include <map>
#include <mutex>
#include <string>
#include <vector>

struct Mix_Chunk;

// Plays the music and the effects of the game from MP3 files. Without a sound device all goes on as ever, unheard.
class Sound {
public:
    static Sound& In();

    // Saves the first play the reading and decoding. From any thread, also while the game plays.
    void preloadEffect(const std::string& name) { findEffect(name); }

    // One piece at a time: a new one takes the place of the old. Loops repeat without a gap.
    void playMusic(const std::string& name, bool loop);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();
    // Also while it pauses.
    bool isMusicPlaying() const;
    void setMusicVolume(float volume);

    // The id stops this one sound again; it is 0 when nothing could be played.
    int playEffect(const std::string& name, bool loop = false);
    void stopEffect(int id);
    void stopAllEffects();
    void resumeAllEffects();
    void setEffectsVolume(float volume);

    // While the game stands in the background: everything waits, and goes on from where it was.
    void setSilent(bool silent);

    // Is told the name of every sound that starts, so that a test can hear.
    std::function<void(const std::string& name)> onStart;

private:
    Sound();
    Mix_Chunk* findEffect(const std::string& name);

    std::mutex mutex;                           // of all that is loaded
    std::map<std::string, Mix_Chunk*> effects;  // by full path
    std::vector<int> idOnChannel;
    int lastId = 0;
    bool musicWasPaused = false;  // before the silence
};
