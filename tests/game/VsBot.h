#pragma once

#include "online/match/VsMatch.h"

// Plays an online match by what his device shows him: walks under the shuttle, strikes when it is near, smashes what is
// high.
class VsBot {
public:
    VsBot(const VsMatch& match, StandSide side) : match(match), side(side) {}
    // What he presses in this tick, if anything. It takes effect so many ticks later, when he will be at this x.
    std::optional<ActType> press(int ticksLater, int thereX);
    // The direction that he holds.
    ActType getHeld() const { return held; }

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

// Somebody with these properties, and every skill.
VsPlayerRecord makeRecord(int precision = 20, int endurance = 40, int speed = 4);
