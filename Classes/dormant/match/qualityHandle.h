#pragma once

#include "engine/base/Geometry.h"
#include "simulation/grid/HitLineType.h"

class Node;
class PlayerControl;

// Names a stroke over the shuttle: a smash, and how many of them the hitter has made, or why it goes into the net.
// Matches say how good it was instead. `quiet` leaves out low smashes.
void qualityHandle(Node& parent, Vec2 shuttle, const PlayerControl& hitter, HitLineType line, bool quiet);
