#pragma once

#include <optional>
#include <vector>

#include "simulation/control/ActType.h"
#include "simulation/grid/HitLineType.h"

class PlayerControl;

// How the computer means to return a shuttle.
struct AIShot {
    HitLineType line = l_lowHit1_hard;
    float fallPos = 0;     // beyond the net
    bool perfect = false;  // met right in front of the body
    bool drive = false;    // met at arm's length
};

// A way to meet the shuttle.
struct HitActProperty {
    bool isJumpSmash = false;
    float moveX = 0;   // where to stand
    int hitFrame = 0;  // of the shuttle's flight, in which to press the button
};

// What a computer opponent has in mind.
struct AIPlan {
    AIShot shot;
    HitActProperty hit;
    bool hitPending = false;  // the plan waits for its frame
    float incomingLandingX = 0;
    bool giveUpShot = false;   // the shuttle seems to fly out
    int smashesThisRally = 0;  // planned ones

    bool servePending = false;
    std::optional<float> moveTarget;
    int moveDirection = 0;  // of the last button pressed
    void (PlayerControl::*arriveCallback)() = nullptr;
    std::vector<ActType> pendingActions;  // refused while the computer was busy
};
