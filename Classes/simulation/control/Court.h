#pragma once

#include "engine/loop/Director.h"

// Geometry of the court in matches against the computer, in pixels.

// x of the net. Online matches have it at 568 on every device.
inline float courtCentre() { return Director::In().getWinSize().width / 2; }

constexpr float halfCourt = 568;     // from the net to the edge of the picture
constexpr float backLine = 559;      // from the net
constexpr float playerGround = 190;  // y of a player's feet
