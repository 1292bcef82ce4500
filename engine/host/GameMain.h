#pragma once

#include <string>

// Start options of the game, from the launcher's command line or from a test.
struct GameOptions {
    std::string packageFolder;
    // The player's data; two players on one machine need two folders.
    std::string profileFolder;
    // "HOST" or "HOST:PORT" of the address lookup; empty for the one in the package's settings.
    std::string serverAddress;
    // Without a display and without sound.
    bool offscreen = false;
};

// Entry point of the game library: runs the game on the calling thread and returns the program's exit code.
extern "C" int gameMain(const GameOptions* options);
