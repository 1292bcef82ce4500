#pragma once

#include <string>

// The desktop's replacement for the phone's Java activity (com/valdro/brelkit), in a JVM inside this process.
namespace activity {

struct Options {
    // Holds the player's identity, and calls.log with every call of the game.
    std::string profileFolder;
    // Full path of the game library.
    std::string game;
    // For a player at a desktop: web pages open in the browser, and what needs a phone's social platform is off.
    bool isDesktop = false;
    // For tests: the activity's poll(milliseconds) sets the time, which otherwise stands still.
    bool polled = false;
};

// One activity at a time; after end(), another profile can start. Returns false and logs an error on failure.
bool start(const Options& options);
// No callback reaches the game after this returns.
void end();

}  // namespace activity
