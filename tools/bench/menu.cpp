// Prints how long the main menu keeps the game's thread when somebody comes back from a match, first picture included.

#include <algorithm>
#include <cstdio>
#include <ctime>

#include "app/LaunchedGame.h"
#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "menu/MainLayer5.h"
#include "tests/game/BareMatch.h"

namespace {

// Of this thread alone: without a graphics card, others do the drawing.
double milliseconds() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

}  // namespace

int main() {
    GameOptions options;
    options.packageFolder = PACKAGE_DIR;
    options.offscreen = true;
    const LaunchedGame game(options);
    Director::In().step();

    double best = 1e9;  // other programs only ever make one slower
    for (int i = 0; i < 5; ++i) {
        startMatch(GameMode::League);
        Director::In().step();
        Window::In()->draw();
        const double start = milliseconds();
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        Director::In().step();
        Window::In()->draw();
        best = std::min(best, milliseconds() - start);
    }
    std::printf("menu_open_ms %.0f ms\n", best);
}
