#pragma once

#include <map>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"

// The player's account, the reply to the address lookup, and the list of game servers.
class HttpDataManager {
public:
    // ---- The account
    static HttpUserInfo* getHttpUserInfoModel();
    static void setCidAndAccount(HttpUserInfo::EN_ACCOUNT_TYPE type, const std::string& account);
    static void setNameAndImageUrl(const std::string& name, const std::string& imageUrl);
    static std::string getPlatformAccountString() { return getHttpUserInfoModel()->account; }
    static void setUniqueUserId(int id) { getHttpUserInfoModel()->uniqueUserId = id; }
    static int getUniqueUserId() { return getHttpUserInfoModel()->uniqueUserId; }

    // ---- The reply to the address lookup
    static void setHttpCallbackData(const HttpCallbackData& data) { getHttpUserInfoModel()->httpCallbackData = data; }
    static std::string getCountryCode() { return getHttpUserInfoModel()->httpCallbackData.countryCode; }
    static bool isCountryCodeChina() { return getCountryCode() == "cn"; }
    // The social platform of the player's country.
    static HttpUserInfo::EN_ACCOUNT_TYPE getCidAccordingToCountryCode();
    // Protocol version of this game. A server with a higher one requires an update of the game.
    static constexpr int netCodeVersion = 105;
    static bool shouldPopUpUpdateVersionLayer();

    // ---- Game servers, by address, each with the URL of its match server
    static std::map<std::string, std::string>& getServerListMap();
    // Selects the first server whose address contains the text. If there is none, the selection stays.
    static void setAdressString(const std::string& text);
    // Address of the selected server; empty without one.
    static std::string getAdressString();
    // The match server of the selected server; empty without one.
    static std::string getMatchServerUrl();
};
