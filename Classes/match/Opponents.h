#pragma once

#include "progress/Challenger.h"

// He is the opponent of the next match.
void challenge(const Challenger& challenger);
// Or somebody of the player's own league.
void challengeSomebody();
