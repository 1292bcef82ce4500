#pragma once

#include <string>

namespace ui {
class ImageView;
}

// How the player is shown to himself: his typed name, where names may be typed, or else his number.
std::string getOwnName();
// His portrait, drawn by his sex.
const char* getDrawnFace();
// His account's face, where those are shown and it has come, or else the drawn one.
void showOwnFace(ui::ImageView& picture);
