// Prints how long the main menu keeps the game's thread when somebody comes back from a match, first picture included.

#include <algorithm>
#include <cstdio>

#include "engine/loop/Window.h"
#include "kit/Clock.h"
#include "menu/MainLayer5.h"
#include "tests/game/BareMatch.h"
#include "tools/bench/MeasuredGame.h"
#include "ui/base/Loading.h"

int main() {
    const MeasuredGame game;

    double best = 1e9;  // other programs only ever make one slower
    for (int i = 0; i < 5; ++i) {
        startMatch(GameMode::League);
        Director::In().step();
        Window::In()->draw();
        const double start = Clock::worked();
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        Director::In().step();
        Window::In()->draw();
        best = std::min(best, Clock::worked() - start);
    }
    std::printf("menu_open_ms %.0f ms\n", 1000 * best);
}
