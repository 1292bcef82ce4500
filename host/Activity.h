#pragma once

#include <string>

// The stand-in for the phone's activity (com/valdro/brelkit), in a Java machine inside this process.
namespace activity {

struct Options {
    // Who the player is, and calls.log with every call of the game.
    std::string profileFolder;
    // The library with the game, by its full path.
    std::string game;
    // Somebody plays on it: web pages open, and what only a phone's social platform can do is off.
    bool isDesktop = false;
    // Time passes only when somebody calls the activity's poll(milliseconds).
    bool polled = false;
};

// One activity at a time; after end() another profile may follow. False, with an error in the log, when it can't start.
bool start(const Options& options);
// Nothing is reported to the game any more when this returns.
void end();

}  // namespace activity
