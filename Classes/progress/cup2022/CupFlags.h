#pragma once

#include <string>

#include "engine/tree/Node.h"

// Adds a row of flags, one for each chapter that a player has passed, from the position `first` on. `progress` is
// `cup2022Items` of his role.
void addCupFlags(Node& parent, const std::string& progress, Vec2 first);
