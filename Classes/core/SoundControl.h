#pragma once

#include <atomic>
#include <string>
#include <thread>

// Plays the game's music and effects by their short names ("button", "score/love"), as far as the player wants to hear
// them.
class SoundControl {
public:
    static SoundControl* sharedCenter();
    // All falls silent; the next player has settings of his own.
    static void destroyInstance();
    SoundControl();
    ~SoundControl();

    // 0 to 1, remembered on the device. Until the player chooses, they are the usual ones.
    static constexpr float usualMusicVolume = 0.35f, usualEffectsVolume = 0.75f;
    void setMusicVolumn(float volume);
    void setSFXVolumn(float volume);

    // Reads the effects of menus and matches in advance, beside the game.
    void globalLoad();

    // The id stops this one sound again; it is 0 when nothing plays.
    int myPlayEffect(const std::string& name, bool loop = false);
    void myStopEffect(int id);
    // A piece that plays already goes on: to change it, stop it first.
    void myPlayBackgroundMusic(const std::string& name, bool loop);
    void myStopBackMusic();

    // The player's switches.
    bool musicOn;
    bool effectsOn;

private:
    std::thread reader;
    std::atomic<bool> isOver = false;
};
