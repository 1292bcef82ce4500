#pragma once

#include <optional>
#include <vector>

#include "simulation/control/ActType.h"
#include "simulation/grid/HitLineType.h"

class PlayerControl;

// The shot that the AI has chosen for its return.
struct AIShot {
    HitLineType line = l_lowHit1_hard;
    float fallPos = 0;     // landing distance beyond the net
    bool perfect = false;  // struck right in front of the body
    bool drive = false;    // struck at arm's length
};

// Where to stand and when to strike.
struct HitActProperty {
    bool isJumpSmash = false;
    float moveX = 0;
    int hitFrame = 0;  // index of the trace point at which to press the button
};

// The current plan of a computer opponent.
struct AIPlan {
    AIShot shot;
    HitActProperty hit;
    bool hitPending = false;  // `hit` waits for its frame
    float incomingLandingX = 0;
    bool giveUpShot = false;   // lets the shuttle fall, expecting it to land out
    int smashesThisRally = 0;  // planned ones

    bool servePending = false;
    std::optional<float> moveTarget;
    int moveDirection = 0;  // of the last button pressed
    void (PlayerControl::*arriveCallback)() = nullptr;
    std::vector<ActType> pendingActions;  // refused while the computer was busy
};
