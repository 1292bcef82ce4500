// Prints how long one step of a full match takes the game's thread, drawing calls included.

#include <algorithm>
#include <cstdio>
#include <ctime>
#include <vector>

#include "app/LaunchedGame.h"
#include "engine/draw/Canvas.h"
#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "match/GameLayer.h"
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
    const RefPtr<GameLayer> match = startMatch(GameMode::League);
    ScriptedPlayer player(*match->getPlayer(), *match);

    std::vector<double> steps;
    while (steps.size() < 3000) {
        if (match->frameCount > 0) player.step();
        const double start = milliseconds();
        Director::In().step();
        Window::In()->draw();
        if (match->frameCount > 0) steps.push_back(milliseconds() - start);
    }
    std::ranges::nth_element(steps, steps.begin() + 1500);
    std::printf("match_step_ms %.2f ms\n", steps[1500]);
}
