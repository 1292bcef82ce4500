#pragma once

#include <string>

#include "simulation/control/Match.h"

class AIControl;

// Functions for the decisions of computer opponents, beyond those that matches use.

// Whether the opponent, given its reaction time, is too slow to reach `x` before the shuttle lands.
bool checkMissOfReactFrame(const AIControl& computer, float x);
// The player's smashes, relative to `smashAttempts`; 0 before the first attempt.
float smashRatio(const Match& match);
// Whether the player has won more than one match in a row.
bool checkShouldAIWin();

// Where to stand so that the point is inside the hit zone, at least `margin` from its sides.
float getMoveTarget(const PlayerControl& player, Vec2 point, HitRectType zone, float margin);
// A random landing point for short shots: less than 150 pixels behind the net.
float getShortHitFallPosX();

// A player's random choice between strokes, drawn from the RandomCenter of the match.
class StrokeDecisions {
public:
    StrokeDecisions(Match& match, const PlayerControl& player);
    // Whether to play a drive: more likely with a better hit property. Computer opponents never do.
    bool shoudlUseDriveHit();
    // Whether to smash low: more likely with a better hit property. Computer opponents follow their plan.
    bool shouldUserLowSmash();
    // A random number to decide whether a computer opponent misses a smash.
    int getRandOfReciveSmashMiss() { return random.getRandOfEvent(smashEvent, false); }

private:
    bool drawByHitProperty();

    RandomCenter& random;
    const PlayerControl& player;
    const int hitEvent, smashEvent;
};

std::string getLineName(HitLineType line);
