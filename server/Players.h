#pragma once

#include <string>

#include "server/World.h"

namespace server {

// Creates an account with a new player's balance, chest slots, equipment and friends. Returns the player's id.
int createPlayer(World& world);

// The player's name, or the id if there is none.
std::string displayName(World& world, int player);
// The picture of a built-in player; "" for all others.
std::string pictureUrlOf(World& world, int player);
// Sex, hair colour and skin colour, from which the game draws a portrait: "F-orange-brown".
std::string drawnFaceOf(World& world, int player);

// Removes invalid UTF-8 and control characters, and cuts the text to this many characters.
std::string sanitiseText(const std::string& text, size_t maxLength);

}  // namespace server
