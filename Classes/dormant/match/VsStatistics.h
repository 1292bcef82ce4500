#pragma once

#include "online/match/VsMatch.h"

// Counts the strokes of both players in an online match.
class VsStatistics {
public:
    struct Player {
        int hits = 0, hitsInRally = 0;  // including serves
        int smashes = 0, smashWinners = 0;
        int faults = 0;        // hits into the net
        int netFrontHits = 0;  // hits of the left player up to 99 pixels beyond the net, without serves
    };
    // Call it after each confirmed tick, not for predicted ones.
    void update(const VsMatch& match);
    const Player& of(StandSide side) const { return players[side == LeftSide ? 0 : 1]; }

private:
    Player players[2];
    int rally = -1, hit = -1, point = -1;  // ticks of the last counted events
};
