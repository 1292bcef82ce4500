#pragma once

#include "online/match/VsMatch.h"

// A bot for online matches, which sees the state on its own device: walks under the shuttle, strikes when it is near,
// and smashes when it is high.
class VsBot {
public:
    VsBot(const VsMatch& match, StandSide side) : match(match), side(side) {}
    // The input for this tick, if any. It takes effect `ticksLater` ticks later, with the player at `thereX`.
    std::optional<ActType> press(int ticksLater, int thereX);
    // The direction key that is held.
    ActType getHeldDirection() const { return held; }

private:
    std::optional<ActType> play();
    std::optional<ActType> strike(ActType act);
    std::optional<ActType> walkTo(int place);

    const VsMatch& match;
    const StandSide side;
    ActType held = ActType::Stop;
    int busyUntil = 0;  // tick
    int delay = 0, x = 0;
};

// A player with these properties and all skills.
VsPlayerRecord makeRecord(int precision = 20, int endurance = 40, int speed = 4);
