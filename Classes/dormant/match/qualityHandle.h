#pragma once

#include "engine/base/Geometry.h"
#include "simulation/grid/HitLineType.h"

class Node;
class PlayerControl;

// Shows a text above the shuttle for high and low smashes, or why the shot goes into the net. Matches rate the stroke
// instead. `quiet` leaves out low smashes.
void qualityHandle(Node& parent, Vec2 shuttle, const PlayerControl& hitter, HitLineType line, bool quiet);
