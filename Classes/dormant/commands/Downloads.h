#pragma once

#include <functional>
#include <string>

#include "engine/draw/Texture.h"

// Downloads over HTTP that the game doesn't use.

// Downloads a picture as a texture; null on failure. Unlike the game's own downloads, it isn't cached on disk.
void getHttpTexture(const std::string& url, const std::function<void(const RefPtr<Texture>& texture)>& callback);
// Address of a default avatar, one of `count`, for a player without a picture. `number` selects it.
std::string getAvatarUrl(const std::string& prefix, int count, int number);

// The config of the monthly pass, from the URL that the address lookup has returned. Cached on disk until the
// file name in the URL changes; empty on failure. The game makes its passes from its own tables.
void getLevelPassConfig(const std::function<void(const std::string& text)>& onText);
