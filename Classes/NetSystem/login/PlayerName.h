#pragma once

#include <string>

namespace ui {
class ImageView;
}

// The player's own name, or his id where typed names aren't allowed.
std::string getOwnName();
bool isMale();
// File of the portrait with these looks, as the server writes them: "F-orange-brown".
std::string findPortrait(const std::string& looks);
std::string getPortrait(bool male, const std::string& hair, const std::string& skin);
// The player's own portrait.
std::string getOwnPortrait();
// Shows the account's picture if that is allowed and downloaded, or else the portrait.
void showOwnPicture(ui::ImageView& picture);
