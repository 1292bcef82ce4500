#pragma once

#include <functional>
#include <string>

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/HttpUserInfo.h"

// The ways to sign in. `onSuccess` runs when the game server has accepted the player. Of several pending sign-ins, only
// the latest counts.

using EN_LOGIN_TYPE = NetModelSpace::UserLoginParameter::EN_LOGIN_TYPE;

// Event that makes the login screen continue after a sign-in that it hasn't started itself.
constexpr const char* signedInEvent = "EVENT_userLoginSucceed";

// Signs in to the game server with a platform's account.
class UserLoginUtils_thirdPartyLogin {
public:
    static void thirdPartyLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type,
                                            std::function<void()> onSuccess, std::function<void()> onFailure);
};

// Signs in to the game server as a guest, with the device as the account.
class UserLoginUtils_guestLogin {
public:
    static void guestLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type, std::function<void()> onSuccess,
                                       std::function<void()> onFailure);
};

// Signs in to the account's platform, through the host, and then to the game server.
class UserLoginUtils_common {
public:
    // If the sign-in on the platform fails or is cancelled, neither callback runs.
    static void thirdPartyLogin(HttpUserInfo::EN_ACCOUNT_TYPE type, EN_LOGIN_TYPE loginType,
                                std::function<void()> onSuccess, std::function<void()> onFailure);
};

// Signs in without asking the player.
class UserLoginUtils_autoLogin {
public:
    // ---- The account that the device remembers
    static void saveLoginedUserThirdPartyType(HttpUserInfo::EN_ACCOUNT_TYPE type);
    static void clearLoginedUserThirdPartyInfo();
    // Makes the saved account the current one. False if there is none that may sign in automatically.
    static bool autoLoginWithSavedAccount();

    // ---- Reconnect
    // Connects, and signs the player in again if he was signed in. If he wasn't, `onSuccess` runs once connected.
    static void autoLoginWhenLostConnectionWithCallback(std::function<void()> onSuccess,
                                                        std::function<void()> onFailure);
    // The same over an existing connection.
    static void judgeAndLogin_innerUse(std::function<void()> onSuccess, std::function<void()> onFailure);

private:
    static void littleFatBoyBugFix();
};
