#pragma once

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/host/ADSdk.h"

// Functions of the host that NetSystem/host/ADSdk.h doesn't have.
namespace hostCalls {

// ---- Ads, dialogs and sharing
inline void closeHomeAd() { host::call("closeHomeAd"); }
inline void hideBanner() { host::call("hideBanner"); }
inline void callUpDialog(int dialog) { host::call("callUpDialog", dialog); }
inline void sendSuggestion(const std::string& text) { host::call("sendSuggestion", text); }
inline void showLeaderBoard() { host::call("showLeaderboard", Settings::In().leaderboard); }
// Replaces the callback of ADSdk::shareToPlatform().
inline void inviteFriends(const std::string& title, const std::string& description, const std::string& picture,
                          const std::string& link, SharePlatform platform, ADSdk::Done callback) {
    ADSdk::getInstance()->shareCallback = std::move(callback);
    host::call("shareWebPage", title, description, picture, link, int(platform));
}

// ---- Analytics: add to a player's properties, or set them only once
inline void trackUserAdd(const ADSdk::Map& increments) { host::call("trackUserAdd", increments); }
inline void trackUserSetOnce(const ADSdk::Map& properties) { host::call("trackUserSetOnce", properties); }

// ---- Permissions
inline bool hasNetworkPermission() { return host::call<bool>("hasNetworkPermission"); }
inline bool isPushOpen() { return host::call<bool>("isPushOpen"); }
inline bool isLotteryEnalbe() { return host::call<bool>("isLotteryEnalbe"); }

// ---- The device
inline std::string getCountryCode() { return host::call<std::string>("getCountryCode"); }
inline std::string getAndroidPackageName() { return host::call<std::string>("getAndroidPackageName"); }

}  // namespace hostCalls
