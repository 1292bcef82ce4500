#pragma once

#include <functional>
#include <string>

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/HttpUserInfo.h"

// The ways in which a player signs in. `onSuccess` runs once the game server has accepted him; of several sign-ins
// under way only the newest one counts.

using EN_LOGIN_TYPE = NetModelSpace::UserLoginParameter::EN_LOGIN_TYPE;

// Whoever signs the player in past the login screen lets that one go on by this event.
constexpr const char* signedInEvent = "EVENT_userLoginSucceed";

// At the game server, with an account that is known.
class UserLoginUtils_thirdPartyLogin {
public:
    static void thirdPartyLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type,
                                            std::function<void()> onSuccess, std::function<void()> onFailure);
};

// At the game server, with the device as the account.
class UserLoginUtils_guestLogin {
public:
    static void guestLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type, std::function<void()> onSuccess,
                                       std::function<void()> onFailure);
};

// First at the account's platform, through the host, then at the game server.
class UserLoginUtils_common {
public:
    // Nobody is told when the player breaks off on the platform.
    static void thirdPartyLogin(HttpUserInfo::EN_ACCOUNT_TYPE type, EN_LOGIN_TYPE loginType,
                                std::function<void()> onSuccess, std::function<void()> onFailure);
};

// Without asking the player.
class UserLoginUtils_autoLogin {
public:
    // ---- The account that the device remembers
    static void saveLoginedUserThirdPartyType(HttpUserInfo::EN_ACCOUNT_TYPE type);
    static void clearLoginedUserThirdPartyInfo();
    // Makes it the present one, if it may sign in by itself.
    static bool autoLoginWithSavedAccount();

    // ---- The same player again, after his connection was lost
    // As long as nobody has signed in, the connection is enough.
    static void autoLoginWhenLostConnectionWithCallback(std::function<void()> onSuccess,
                                                        std::function<void()> onFailure);
    static void judgeAndLogin_innerUse(std::function<void()> onSuccess, std::function<void()> onFailure);

private:
    static void littleFatBoyBugFix();
};
