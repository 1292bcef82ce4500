#pragma once

#include <string>

#include "simulation/control/Match.h"

class AIControl;

// What computer opponents could ask before they act.

// Whether it will be too late at this place, where the shuttle comes down.
bool checkMissOfReactFrame(const AIControl& computer, float x);
// How many of the player's jumps at a shot ended in a smash; 0 before the first.
float smashRatio(const Match& match);
// The player has won several matches in a row.
bool checkShouldAIWin();

// Where to stand so that the point lies in the zone, this far from its ends.
float getMoveTarget(const PlayerControl& player, Vec2 point, HitRectType zone, float margin);
// Just behind the net, wherever the opponent is.
float getShortHitFallPosX();

// What a player draws from the chance of his match.
class Luck {
public:
    Luck(Match& match, const PlayerControl& player);
    // Whether he reaches for a drive, or smashes low: the better his hits, the more often. Computers never do the one,
    // and the other as planned.
    bool shoudlUseDriveHit();
    bool shouldUserLowSmash();
    // For how a computer opponent meets a smash.
    int getRandOfReciveSmashMiss() { return random.getRandOfEvent(smashCursor, false); }

private:
    bool isLucky();

    RandomCenter& random;
    const PlayerControl& player;
    const int hitCursor, smashCursor;
};

std::string getLineName(HitLineType line);
