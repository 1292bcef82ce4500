#pragma once

#include <string>

#include "server/World.h"

namespace server {

// A new account with what everybody starts with.
int createPlayer(World& world);

// What others see of a player: his name, or his id when he has none, and the path of a picture that this server has.
std::string shownName(World& world, int player);
std::string pictureOf(World& world, int player);
// The game has one for all looks, such as "F-orange-brown".
std::string drawnFaceOf(World& world, int player);

// The start of a text, without bytes that are no letters.
std::string firstLetters(const std::string& text, size_t most);

}  // namespace server
