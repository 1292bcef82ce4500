#pragma once

#include <string>

#include "simulation/control/Match.h"

class AIControl;

// What computer opponents could ask before they act.

// Whether it will be too late at this place, where the shuttle comes down.
bool checkMissOfReactFrame(const AIControl& computer, float x);
// How many of the player's jumps at a shot ended in a smash; 0 before the first.
float smashRatio(const Match& match);
// Whether somebody reaches for a drive, or smashes low: luck, by his hit property. Computers never do the one, and the
// other as planned.
bool shoudlUseDriveHit(Match& match, const PlayerControl& player);
bool shouldUserLowSmash(Match& match, const PlayerControl& player);
// The player has won several matches in a row.
bool checkShouldAIWin();

// Where to stand so that the point lies in the zone, this far from its ends.
float getMoveTarget(const PlayerControl& player, Vec2 point, HitRectType zone, float margin);
// Just behind the net, wherever the opponent is.
float getShortHitFallPosX();

// Draws for how a computer opponent meets a smash, which begin anywhere in the match's chance.
class SmashReturns {
public:
    explicit SmashReturns(Match& match);
    int getRandOfReciveSmashMiss() { return random.getRandOfEvent(cursor, false); }

private:
    RandomCenter& random;
    const int cursor;
};

std::string getLineName(HitLineType line);
