#pragma once

#include <string>

#include "server/World.h"

namespace server {

// Creates an account with everything that a new player has.
int createPlayer(World& world);

// What others see of a player: the name, or the id if there is none, and the URL of a picture on this server, or "".
std::string shownName(World& world, int player);
std::string pictureOf(World& world, int player);
// The looks of a player's portrait, which the game has: "F-orange-brown".
std::string drawnFaceOf(World& world, int player);

// The first letters of a text, without invalid UTF-8 and control characters.
std::string firstLetters(const std::string& text, size_t most);

}  // namespace server
