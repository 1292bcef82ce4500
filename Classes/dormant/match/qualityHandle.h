#pragma once

#include "engine/base/Geometry.h"
#include "simulation/grid/HitLineType.h"

class Node;
class PlayerControl;

// Shows a word above the shuttle: for a smash, with the hitter's count of them, or why the shot goes into the net.
// Matches rate the stroke instead. `quiet` leaves out low smashes.
void qualityHandle(Node& parent, Vec2 shuttle, const PlayerControl& hitter, HitLineType line, bool quiet);
