#pragma once

#include <functional>
#include <string>

#include "NetSystem/login/SocialAccountUserInfo.h"
#include "engine/net/Http.h"

// The sign-in with a social account over its platform's own web interface. Players sign in through the host.
class HttpUtils_LoginHelper {
public:
    using Done = std::function<void(bool succeeded, const SocialAccountUserInfo& user)>;
    // With the code that the platform has given to the player, if it has. The waiting sign shows meanwhile.
    static void getDataFromNetwork_ForSocialAccountUserInfo(bool hasCode, const std::string& code, const Done& done);

    // ---- Its two questions
    using OnToken = std::function<void(bool succeeded, const std::string& openId, const std::string& accessToken)>;
    static void sendHttpRequest_ForOpenIdAndAccessToken(const std::string& code, const OnToken& done);
    static void sendHttpRequest_ForSocialAccountUserInfo(const std::string& openId, const std::string& accessToken,
                                                         const Done& done);

    // ---- What they have in common
    // Beside all other requests, or after them.
    static void sendHttpRequest(const std::string& url, bool isImmediate, HttpRequest::Function onResponse);
    static void addMaskLayer();
    static void removeMaskLayer();
    // The end of every way, with the sign taken away.
    static void getDataFromNetworkCallback(const Done& done, bool succeeded, const SocialAccountUserInfo& user);
};
