/*
 * Keeps the account and lookup reply in an HttpUserInfo that belongs to the session, and the
 * server list and selected address in globals of this file. The selection is stored as a key of
 * the list and looked up again on each use.
 */
#include "NetSystem/connection/HttpDataManager.h"

#include <algorithm>

#include "core/Session.h"

namespace {

std::map<std::string, std::string> servers;
std::string address;

}  // namespace

// ---- The account

HttpUserInfo* HttpDataManager::getHttpUserInfoModel() { return &ofSession<HttpUserInfo>(); }

void HttpDataManager::setCidAndAccount(HttpUserInfo::EN_ACCOUNT_TYPE type, const std::string& account) {
    getHttpUserInfoModel()->accountType = type;
    getHttpUserInfoModel()->account = account;
}

void HttpDataManager::setNameAndImageUrl(const std::string& name, const std::string& imageUrl) {
    getHttpUserInfoModel()->name = name;
    getHttpUserInfoModel()->imageUrl = imageUrl;
}

// ---- The reply to the address lookup

HttpUserInfo::EN_ACCOUNT_TYPE HttpDataManager::getCidAccordingToCountryCode() {
    return isCountryCodeChina() ? HttpUserInfo::WeChat : HttpUserInfo::Facebook;
}

bool HttpDataManager::shouldPopUpUpdateVersionLayer() {
    // Only a higher version on the server asks for an update: with 105 here, 106 does and 105 or
    // 104 does not.
    return getHttpUserInfoModel()->httpCallbackData.netCodeVersion > netCodeVersion;
}

// ---- Game servers

std::map<std::string, std::string>& HttpDataManager::getServerListMap() { return servers; }

void HttpDataManager::setAdressString(const std::string& text) {
    // A map is sorted by key, so "first" means first in alphabetical order: among "east1" and
    // "east2", the text "east" selects "east1". An empty text matches the first server.
    const auto found = std::find_if(servers.begin(), servers.end(),
                                    [&](const auto& server) { return server.first.find(text) != std::string::npos; });
    if (found != servers.end()) address = found->first;
}

std::string HttpDataManager::getAdressString() { return address; }

std::string HttpDataManager::getMatchServerUrl() {
    // The list can be changed through getServerListMap after the selection, so the address may no
    // longer be in it.
    const auto found = servers.find(address);
    return found == servers.end() ? "" : found->second;
}
