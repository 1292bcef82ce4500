#pragma once

#include <functional>
#include <string>

#include "engine/draw/Texture.h"

// Downloads that the game does without.

// A picture, ready to be drawn and saved nowhere; null when there is none. The game keeps its pictures.
void getHttpTexture(const std::string& url, const std::function<void(const RefPtr<Texture>& texture)>& callback);
// One of a server's numbered faces, for a player without a picture: always the same one for a number.
std::string getAvatarUrl(const std::string& prefix, int count, int number);

// The text of the level pass, whose address the look-up tells: downloaded once and kept until there is another one.
// Empty when it can't be had. The game makes its passes from its own tables.
void getLevelPassConfig(const std::function<void(const std::string& text)>& onText);
