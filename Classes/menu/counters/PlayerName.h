#pragma once

#include <string>

// How the player is shown to himself: his typed name, where names may be typed, or else his number.
std::string getOwnName();
// The file of his account's face, where accounts' faces are shown and it has come; "" otherwise.
std::string getOwnFaceFile();
