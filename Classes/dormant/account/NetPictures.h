#pragma once

#include <functional>
#include <string>

#include "engine/draw/Texture.h"

// A picture from the net, ready to be drawn and saved nowhere; null when there is none. The game keeps its pictures.
void getHttpTexture(const std::string& url, const std::function<void(const RefPtr<Texture>& texture)>& callback);
// One of a server's numbered faces, for a player without a picture: always the same one for a number.
std::string getAvatarUrl(const std::string& prefix, int count, int number);
