#pragma once

#include <atomic>
#include <string>
#include <thread>

// Plays music and effects by their short names ("button", "score/love"), unless the player has switched them off.
class SoundControl {
public:
    static SoundControl* sharedCenter();
    // Stops all sounds. The next instance reads the settings again.
    static void destroyInstance();
    SoundControl();
    ~SoundControl();

    // Volumes from 0 to 1, saved on the device.
    static constexpr float defaultMusicVolume = 0.35f, defaultEffectsVolume = 0.75f;
    void setMusicVolumn(float volume);
    void setSFXVolumn(float volume);

    // Preloads the effects of menus and matches on a thread of its own.
    void globalLoad();

    // Returns an id for myStopEffect(), or 0 if nothing plays.
    int myPlayEffect(const std::string& name, bool loop = false);
    void myStopEffect(int id);
    // Ignored while music is playing: to change it, stop it first.
    void myPlayBackgroundMusic(const std::string& name, bool loop);
    void myStopBackMusic();

    // The player's settings, read from the device when this object is created.
    bool musicOn;
    bool effectsOn;

private:
    std::thread preloader;
    std::atomic<bool> isClosing = false;
};
