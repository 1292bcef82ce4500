#pragma once

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"

// The game, started without a display, on its first screen.
struct MeasuredGame {
    MeasuredGame() : game({.packageFolder = PACKAGE_DIR, .offscreen = true}) { Director::In().step(); }
    const LaunchedGame game;
};
