/*
 * Runs the game in fixed steps against a steady clock. Each pass polls the window, takes the due
 * steps, draws at most once and sleeps until the next step.
 */
#include "engine/loop/Loop.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/sound/Sound.h"
#include "kit/Clock.h"

namespace {

void sleepUntil(double time) {
    const double wait = time - Clock::steady();
    if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait));
}

}  // namespace

int FixedTimestep::takeDueSteps(double now, double interval) {
    constexpr int maxSteps = 5;
    if (now < next) return 0;
    const double due = std::floor((now - next) / interval) + 1;
    // With next = 10, interval = 0.1 and now = 10.25, 3 steps are due and next becomes 10.3. At
    // now = 11.05, 11 are due: 5 are returned and next becomes 11.15.
    next = due > maxSteps ? now + interval : next + due * interval;
    return int(std::min<double>(due, maxSteps));
}

void Loop::run() {
    Director& director = Director::In();
    constexpr double interval = Director::stepSeconds;
    FixedTimestep timestep(Clock::steady());
    bool silent = false;
    while (!director.isEnded()) {
        Window* window = Window::In();
        if (window) window->poll();
        if (director.isStopped() != silent) Sound::In().setSilent(silent = !silent);

        // Keeps stopped time from piling up as due steps, and still lets the loop sleep between
        // polls.
        if (director.isStopped()) timestep.restart(Clock::steady(), interval);
        int steps = timestep.takeDueSteps(Clock::steady(), interval);
        const bool isFrameDue = steps > 0;
        // A step may itself stop or end the game.
        for (; steps > 0 && !director.isStopped() && !director.isEnded(); --steps) director.step();
        if (isFrameDue && window && !director.isStopped()) window->draw();
        sleepUntil(timestep.getNextTime());
    }
}
