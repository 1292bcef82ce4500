#pragma once

#include "online/match/VsMatch.h"

// A bot for online matches, which sees the state on its own device: walks to the shuttle, strikes when it is near, and
// smashes some of the high ones.
class VsBot {
public:
    VsBot(const VsMatch& match, StandSide side) : match(match), side(side) {}
    // The button to press in this tick, if any. It takes effect `inputDelay` ticks later, with the player at `nextX`.
    std::optional<ActType> chooseInput(int inputDelay, int nextX);
    // The direction key that is held.
    ActType getHeldDirection() const { return heldDirection; }

private:
    std::optional<ActType> returnShuttle();
    std::optional<ActType> strike(ActType act);
    std::optional<ActType> walkTo(int targetX);

    const VsMatch& match;
    const StandSide side;
    ActType heldDirection = ActType::Stop;
    int busyUntil = 0;  // tick
    int delay = 0, x = 0;
};

// A player with these properties and all skills.
VsPlayerRecord makeRecord(int precision = 20, int endurance = 40, int speed = 4);
