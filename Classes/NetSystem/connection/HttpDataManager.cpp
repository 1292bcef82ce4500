#include "NetSystem/connection/HttpDataManager.h"

#include <algorithm>

namespace {

HttpUserInfo user;
bool isLoggedIn = false, isNew = false;

std::map<std::string, std::string> servers;
std::string address;

}  // namespace

// ---- The account

HttpUserInfo* HttpDataManager::getHttpUserInfoModel() { return &user; }

void HttpDataManager::resetWhenSwitchAccount() {
    user = {};
    isLoggedIn = isNew = false;
}

void HttpDataManager::setCidAndAccount(HttpUserInfo::EN_ACCOUNT_TYPE type, const std::string& account) {
    user.accountType = type;
    user.account = account;
    isLoggedIn = true;
}

void HttpDataManager::setNameAndImageUrl(const std::string& name, const std::string& imageUrl) {
    user.name = name;
    user.imageUrl = imageUrl;
}

bool HttpDataManager::hasPlayerLoginIn() { return isLoggedIn; }
void HttpDataManager::setIsNewPlayer(bool isNewPlayer) { isNew = isNewPlayer; }
bool HttpDataManager::isNewPlayer() { return isNew; }

// ---- What the look-up has told

HttpUserInfo::EN_ACCOUNT_TYPE HttpDataManager::getCidAccordingToCountryCode() {
    return isCountryCodeChina() ? HttpUserInfo::WeChat : HttpUserInfo::Facebook;
}

bool HttpDataManager::shouldPopUpUpdateVersionLayer() { return user.httpCallbackData.netCodeVersion > netCodeVersion; }

// ---- Game servers

std::map<std::string, std::string>& HttpDataManager::getServerListMap() { return servers; }

void HttpDataManager::setAdressString(const std::string& text) {
    const auto found = std::find_if(servers.begin(), servers.end(),
                                    [&](const auto& server) { return server.first.find(text) != std::string::npos; });
    if (found != servers.end()) address = found->first;
}

std::string HttpDataManager::getAdressString() { return address; }

std::string HttpDataManager::getMatchServerUrl() {
    const auto found = servers.find(address);
    return found == servers.end() ? "" : found->second;
}
