#pragma once

#include <ctime>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"

// The game as all figures measure it: without a display, on its first screen.
struct MeasuredGame {
    MeasuredGame() : game({.packageFolder = PACKAGE_DIR, .offscreen = true}) { Director::In().step(); }
    const LaunchedGame game;
};

// Of this thread alone: without a graphics card, others do the drawing.
inline double threadMilliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}
