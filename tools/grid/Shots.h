#pragma once

#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"

// Where the net stands while the shots are made; they hold for every other place as well.
constexpr float netX = 568;

// Aims all shots of the impulse grid and flies each of them.
AllData makeGrid(const PhysicsShape& shuttle);

// Flies a shot of the grid as a match does.
Trace fly(const DisAndImpulse& shot, HitLineType line, int column, const PhysicsShape& shuttle);
