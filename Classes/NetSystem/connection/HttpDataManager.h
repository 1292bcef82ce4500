#pragma once

#include <map>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"

// Who plays, as far as it is known outside of the game server, and where that server is.
class HttpDataManager {
public:
    // ---- The account
    static HttpUserInfo* getHttpUserInfoModel();
    static void setCidAndAccount(HttpUserInfo::EN_ACCOUNT_TYPE type, const std::string& account);
    static void setNameAndImageUrl(const std::string& name, const std::string& imageUrl);
    static std::string getPlatformAccountString() { return getHttpUserInfoModel()->account; }
    static void setUniqueUserId(int id) { getHttpUserInfoModel()->uniqueUserId = id; }
    static int getUniqueUserId() { return getHttpUserInfoModel()->uniqueUserId; }

    // ---- What the look-up has told
    static void setHttpCallbackData(const HttpCallbackData& data) { getHttpUserInfoModel()->httpCallbackData = data; }
    static std::string getCountryCode() { return getHttpUserInfoModel()->httpCallbackData.countryCode; }
    static bool isCountryCodeChina() { return getCountryCode() == "cn"; }
    static HttpUserInfo::EN_ACCOUNT_TYPE getCidAccordingToCountryCode();
    // How this game talks to its server; one that says more than that wants a newer game.
    static constexpr int netCodeVersion = 105;
    static bool shouldPopUpUpdateVersionLayer();

    // ---- Game servers, each with the server of its online matches
    static std::map<std::string, std::string>& getServerListMap();
    // Takes the first server whose address holds the text: a host name, or nothing for any.
    static void setAdressString(const std::string& text);
    // Empty before that.
    static std::string getAdressString();
    static std::string getMatchServerUrl();
};
