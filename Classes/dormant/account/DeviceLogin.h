#pragma once

#include <functional>
#include <string>

#include "NetSystem/login/UserLoginUtils.h"

// Signing in with a device as the account. The game signs in at the player's platform.

// With this one, and on into the game.
void guestLogin_raw();
// With another one, by its id.
void accountLoginWithCallback(const std::string& deviceId, const HttpUserInfo& user, EN_LOGIN_TYPE type,
                              const std::function<void()>& onSuccess, const std::function<void()>& onFailure);
