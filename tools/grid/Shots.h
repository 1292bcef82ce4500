#pragma once

#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"

// The position of the net while the shots are computed. They are valid for any other position, too.
constexpr float netX = 568;

// Computes all shots of the impulse grid, with a simulated flight for each.
AllData makeGrid(const PhysicsShape& shuttle);

// Simulates a shot of the grid as a match does.
Trace simulateShot(const DisAndImpulse& shot, HitLineType line, int column, const PhysicsShape& shuttle);
