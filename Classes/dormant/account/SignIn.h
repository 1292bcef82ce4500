#pragma once

#include <functional>
#include <string>

#include "NetSystem/login/UserLoginUtils.h"

// Ways to sign in that the login screen doesn't offer. The first two dispatch `signedInEvent`, on which an open login
// screen continues to the game.

// Signs in with the device as the account, without a platform.
void guestLogin_raw();
// Signs in again at once after a lost connection, and offers to retry if that fails. The game itself only reconnects
// with the next request.
void reconnectAutomatically();

// Signs in with the id of another device.
void accountLoginWithCallback(const std::string& deviceId, const HttpUserInfo& user, EN_LOGIN_TYPE type,
                              const std::function<void()>& onSuccess, const std::function<void()>& onFailure);
