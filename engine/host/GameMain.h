#pragma once

#include <string>

// How the game is started. The launcher fills this from its command line, a test as it likes.
struct GameOptions {
    std::string packageFolder;
    // The player's own folder. Two players of one machine have two.
    std::string profileFolder;
    // Instead of the game server that the package names.
    std::string serverAddress;
    // Without a display and without sound.
    bool offscreen = false;
};

// What the game's library exports: runs the game on the calling thread and gives the exit code of the program.
extern "C" int gameMain(const GameOptions* options);
