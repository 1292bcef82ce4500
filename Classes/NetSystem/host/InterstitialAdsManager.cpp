/*
 * Looks up a panel's row in a table and asks the host for an interstitial, unless the counter on
 * the device has reached the limit from the online parameters.
 */
#include "NetSystem/host/InterstitialAdsManager.h"

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "kit/KeyValueStore.h"

namespace {

// A placement, its daily limit, and the key of its counter on the device.
struct Panel {
    const char* page;
    int OnlineParam::*limit;
    const char* counter;
};

// The enum value is the index, so the rows must keep the order of EN_CURRENT_SHOWING_PANEL:
// WonMatch is 3 and picks "inter_success".
constexpr Panel panels[] = {
    {"profile", &OnlineParam::profile, "numOfShowInterstitialFromProfileToMain"},
    {"achievement", &OnlineParam::achievement, "numOfShowInterstitialFromTaskToMain"},
    {"setting", &OnlineParam::setting, "numOfShowInterstitialFromSettingToMain"},
    {"inter_success", &OnlineParam::success, "successInterstitial"},
    {"inter_fail", &OnlineParam::fail, "failInterstitial"},
};

}  // namespace

void InterstitialAdsManager::checkAndShowInterstitial_fromCurrentShowingSceneToMainScene(
    EN_CURRENT_SHOWING_PANEL panel) {
    const auto& [page, limit, counter] = panels[panel];
    // With a limit of 3, counts 0 to 2 go on and 3 returns.
    if (KeyValueStore::getInt(counter) >= OnlineParamCenter::getInstance()->getOnlineParam().*limit) return;
    ADSdk::getInstance()->showInterstitial(page, counter, nullptr);
}
