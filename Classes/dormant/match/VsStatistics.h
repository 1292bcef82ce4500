#pragma once

#include "online/match/VsMatch.h"

// What the players of an online match have done so far.
class VsStatistics {
public:
    struct Player {
        int hits = 0, hitsInRally = 0;  // with his serves
        int smashes = 0, smashWinners = 0;
        int faults = 0;        // that went into the net
        int netFrontHits = 0;  // of the left player, who didn't serve
    };
    // After each tick, unless it is a guess.
    void update(const VsMatch& match);
    const Player& of(StandSide side) const { return players[side == LeftSide ? 0 : 1]; }

private:
    Player players[2];
    int rally = -1, hit = -1, point = -1;  // the ticks of what is counted already
};
