#pragma once

#include "app/GameApplication.h"
#include "engine/host/GameMain.h"

// The game from its launch to its end, without the clock: the program runs the steps in real time, a test as it likes.
class LaunchedGame {
public:
    explicit LaunchedGame(const GameOptions& options);
    ~LaunchedGame();
    // False where there is neither a display nor a picture in memory.
    explicit operator bool() const { return launched; }

private:
    GameApplication application;
    bool launched = false;
};
