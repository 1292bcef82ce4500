// Measures the main thread's time to open the main menu after a match, up to the first frame.

#include <algorithm>
#include <cstdio>

#include "engine/loop/Window.h"
#include "kit/Clock.h"
#include "menu/MainLayer5.h"
#include "tests/game/HeadlessMatch.h"
#include "tools/bench/MeasuredGame.h"
#include "ui/base/Loading.h"

int main() {
    const MeasuredGame game;

    double best = 1e9;  // the fastest round is the least disturbed by other programs
    for (int i = 0; i < 5; ++i) {
        startMatch(GameMode::League);
        Director::In().step();
        Window::In()->draw();
        const double start = Clock::cpuTime();
        Director::In().replaceScene(createScene(MainLayer5::create(MainLayer5::Main)));
        Director::In().step();
        Window::In()->draw();
        best = std::min(best, Clock::cpuTime() - start);
    }
    std::printf("menu_open_ms %.0f ms\n", 1000 * best);
}
