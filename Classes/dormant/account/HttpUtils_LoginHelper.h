#pragma once

#include <functional>
#include <string>

#include "NetSystem/login/SocialAccountUserInfo.h"
#include "engine/net/Http.h"

// Sign-in with a social account through the platform's web API (OAuth). The game signs in through the host instead.
class HttpUtils_LoginHelper {
public:
    using Done = std::function<void(bool succeeded, const SocialAccountUserInfo& user)>;
    // `code` is the authorization code; fails at once if `hasCode` is false. Shows a spinner meanwhile.
    static void getDataFromNetwork_ForSocialAccountUserInfo(bool hasCode, const std::string& code, const Done& done);

    // ---- The two requests
    using OnToken = std::function<void(bool succeeded, const std::string& openId, const std::string& accessToken)>;
    static void sendHttpRequest_ForOpenIdAndAccessToken(const std::string& code, const OnToken& done);
    static void sendHttpRequest_ForSocialAccountUserInfo(const std::string& openId, const std::string& accessToken,
                                                         const Done& done);

    // ---- Shared by both requests
    // `isImmediate` sends the request at once; others wait for earlier ones.
    static void sendHttpRequest(const std::string& url, bool isImmediate, HttpRequest::Function onResponse);
    static void addMaskLayer();
    static void removeMaskLayer();
    // Reports the result and removes the spinner.
    static void getDataFromNetworkCallback(const Done& done, bool succeeded, const SocialAccountUserInfo& user);
};
