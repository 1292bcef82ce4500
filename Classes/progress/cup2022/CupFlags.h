#pragma once

#include <string>

#include "engine/tree/Node.h"

// The flags of the chapters that a player has passed, in a row. His role tells which (`cup2022Items`).
void addCupFlags(Node& parent, const std::string& progress, Vec2 first);
