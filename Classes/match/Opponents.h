#pragma once

#include "progress/Challenger.h"

// Set the computer opponent of the next match.
void setNextOpponent(const Challenger& challenger);
void setRandomOpponent();  // of the player's league
