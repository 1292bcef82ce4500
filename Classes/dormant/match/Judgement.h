#pragma once

#include <string>

#include "simulation/grid/HitLineType.h"

class AIControl;
class Match;

// What computer opponents could ask before they act.

// Whether it will be too late at this place, where the shuttle comes down.
bool checkMissOfReactFrame(const AIControl& computer, float x);
// How many of the player's jumps at a shot ended in a smash; 0 before the first.
float smashRatio(const Match& match);

std::string getLineName(HitLineType line);
