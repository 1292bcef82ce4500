#pragma once

#include <string>

#include "engine/tree/Node.h"

// Adds a row of flags for the chapters that a player has passed. `progress` is `cup2022Items` of his role.
void addCupFlags(Node& parent, const std::string& progress, Vec2 first);
