#pragma once

#include <functional>
#include <string>

#include "NetSystem/login/UserLoginUtils.h"

// Ways to sign in that the login screen doesn't know. It goes on once one of the first two has succeeded.

// With this device as the account: no platform is needed.
void guestLogin_raw();
// At once after a lost connection; where that fails the player is asked. The game waits until it has something to say.
void reconnectAutomatically();

// With another device, by its id.
void accountLoginWithCallback(const std::string& deviceId, const HttpUserInfo& user, EN_LOGIN_TYPE type,
                              const std::function<void()>& onSuccess, const std::function<void()>& onFailure);
