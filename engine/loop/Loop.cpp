#include "engine/loop/Loop.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "engine/loop/Director.h"
#include "engine/loop/Window.h"
#include "engine/sound/Sound.h"
#include "kit/Clock.h"

namespace {

// After a hitch the game goes on from where it is instead of running after the lost time.
constexpr int mostStepsBetweenPictures = 5;

void sleepUntil(double time) {
    const double wait = time - Clock::steady();
    if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait));
}

}  // namespace

void Loop::run() {
    Director& director = Director::In();
    double due = Clock::steady();
    bool silent = false;
    while (!director.isEnded()) {
        const double interval = director.getAnimationInterval();
        Window* window = Window::In();
        if (window) window->poll();
        if (director.isStopped() != silent) Sound::In().setSilent(silent = !silent);

        const double late = Clock::steady() - due;
        if (late > mostStepsBetweenPictures * interval || director.isStopped()) due = Clock::steady();
        int steps = 0;
        for (; due <= Clock::steady() && steps < mostStepsBetweenPictures && !director.isEnded(); ++steps) {
            if (!director.isStopped()) director.step();
            due += interval;
        }
        if (steps > 0 && window && !director.isStopped()) window->draw();
        sleepUntil(due);
    }
}
