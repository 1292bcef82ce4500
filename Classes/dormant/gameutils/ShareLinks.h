#pragma once

#include <string>

// The page for something that a player shares, where the edition's dictionary of links has one; else the game's own.
//
//     kind 0 a match won nearby, 1 in the play-offs, 2 a tournament, 3 as many matches as `value`, 4 without a point
//     lost
std::string getShareUrl(int kind, int value);
