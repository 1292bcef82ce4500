// Measures the main thread's time for one step of a full match, draw calls included.

#include <algorithm>
#include <cstdio>
#include <vector>

#include "engine/loop/Window.h"
#include "kit/Clock.h"
#include "match/GameLayer.h"
#include "tests/game/HeadlessMatch.h"
#include "tools/bench/MeasuredGame.h"

int main() {
    const MeasuredGame game;
    const RefPtr<GameLayer> match = startMatch(GameMode::League);
    ScriptedPlayer player(*match->getPlayer(), *match);

    std::vector<double> steps;
    while (steps.size() < 1000) {
        // Until the match counts frames, the player does nothing and steps are not recorded, so
        // the 1000 samples come from running play.
        if (match->frameCount > 0) player.step();
        const double start = Clock::cpuTime();
        Director::In().step();
        Window::In()->draw();
        if (match->frameCount > 0) steps.push_back(Clock::cpuTime() - start);
    }
    // Puts the value there that sorting would: the median, which a few unusually slow steps hardly
    // change.
    std::ranges::nth_element(steps, steps.begin() + 500);
    std::printf("match_step_ms %.2f ms\n", 1000 * steps[500]);
}
