#pragma once

#include <string>

namespace ui {
class ImageView;
}

// The player's own name, or his id if he has none or typed names aren't allowed.
std::string getOwnName();
// Whether the player's own figure is male.
bool isMale();
// File of the portrait with these looks, as the server writes them: "F-orange-brown". A default one if there is none.
std::string findPortrait(const std::string& looks);
std::string getPortrait(bool male, const std::string& hair, const std::string& skin);
// File of the player's own portrait.
std::string getOwnPortrait();
// Shows the account's picture if that is allowed and downloaded, or else the portrait.
void showOwnPicture(ui::ImageView& picture);
