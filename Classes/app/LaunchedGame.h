#pragma once

#include "app/GameApplication.h"
#include "engine/host/GameMain.h"

// Launches the game, and shuts it down when destroyed. The caller runs its steps: in real time, or as a test needs.
class LaunchedGame {
public:
    explicit LaunchedGame(const GameOptions& options);
    ~LaunchedGame();
    // False if no window could be created.
    explicit operator bool() const { return launched; }

private:
    GameApplication application;
    bool launched = false;
};
