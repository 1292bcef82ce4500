#pragma once

#include <string>
#include <vector>

#include "NetSystem/store/WPair.h"

// Everything that the server keeps for a player, with the values of one who has just come. What is not in this list
// can't be stored.
std::vector<WPair> getServerKeptKeys();

// Level and received rewards of a skin event; each event is known by its skin.
std::string getGiftSkinLevelKey(int skinId);
std::string getGiftSkinReceiveKey(int skinId);
