/*
 * Loops an idle animation and inserts a shot on request, whose frame event reports the shuttle's
 * departure.
 */
#include "simulation/control/Robot.h"

#include <utility>

#include "engine/scene/Timeline.h"

bool Robot::init() {
    if (!LoadEffect::init("Riruvudur/Animate/ANM_MachineBirdie.csb")) return false;
    timeline->setFrameEventCallback([this](Frame&) {
        // Cleared before the callback, so that it can already start the next shot.
        isShooting = false;
        if (shootLong) shootLong();
    });
    playLoop("Loop");
    return true;
}

void Robot::shoot(bool shortShot) {
    if (std::exchange(isShooting, true)) return;
    play(shortShot ? "Transition0" : "Transition1");
    pushFrames(shortShot ? "Short" : "Long", false);
    pushFrames("Loop", true);
}
