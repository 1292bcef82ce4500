#pragma once

#include <string>

namespace ui {
class ImageView;
}

// How the player is shown to himself: his typed name, where names may be typed, or else his number.
std::string getOwnName();
bool isMale();
// The drawn face of whoever has these looks, as the server names them: "F-orange-brown".
std::string getFace(const std::string& looks);
std::string getPortrait(bool male, const std::string& hair, const std::string& skin);
// His own one.
std::string getDrawnFace();
// His account's face, where those are shown and it has come, or else the drawn one.
void showOwnFace(ui::ImageView& picture);
