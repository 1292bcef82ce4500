#pragma once

#include "progress/Challenger.h"

// Makes the challenger the computer opponent of the next match.
void challenge(const Challenger& challenger);
// The same with a random opponent of the player's league.
void challengeSomebody();
