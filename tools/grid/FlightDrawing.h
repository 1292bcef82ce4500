#pragma once

#include <string>

#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/PhysicsShape.h"

// Draws shots of every kind from three columns of the grid, with a dot at every fifth step. Returns the text of an SVG
// file. To look at it: rsvg-convert flights.svg -o flights.png
std::string drawFlights(const AllData& grid, const PhysicsShape& shuttle);
