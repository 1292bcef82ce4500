/*
 * Passes the game's requests to the host as named calls. Where a result comes later, the callback
 * is first stored in a member, one for each kind of request, so a new request replaces the
 * callback of one still pending. Interstitials are also limited by a switch, and by an interval
 * whose start is kept in KeyValueStore.
 */
#include "NetSystem/host/ADSdk.h"

#include <cmath>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "kit/Clock.h"
#include "kit/KeyValueStore.h"
#include "kit/Numbers.h"
#include "ui/dialogs/Waiting.h"

namespace {

// "game.example.com" for "wss://game.example.com:443".
std::string hostOf(const std::string& address) {
    // The search for the port starts after the scheme, or it would find the colon in "://". In the
    // example above, `start` is 6 and the colon is at 22, which leaves 16 characters. Without a
    // port, find() returns npos and the huge count makes substr() run to the end.
    const size_t scheme = address.find("://");
    const size_t start = scheme == std::string::npos ? 0 : scheme + 3;
    return address.substr(start, address.find(':', start) - start);
}

}  // namespace

std::string getShareUrl() { return Settings::In().shareLink; }

ADSdk* ADSdk::getInstance() { return &ofSession<ADSdk>(); }

void ADSdk::enableVideoButton(ui::Button& button, const std::string& page, bool on) {
    // Holds the button by reference, so it must not run after the button is gone; it is scheduled
    // on the button itself. The direct call sets the state at once instead of after the first
    // second.
    const auto show = [&button, page, on](float) { button.setEnabled(on && getInstance()->hasVideo(page)); };
    show(0);
    button.schedule(show, "video", 1);
}

void ADSdk::playVideoWithCallBack(Done callback, const std::string& page) {
    videoCallback = std::move(callback);
    Scene* const scene = Director::In().getRunningScene();
    // The tag keeps a second request from stacking another spinner on the scene. Without a running
    // scene, the video is requested all the same.
    if (scene && !scene->getChildByTag(waitingVideoTag)) {
        openPopUp(WaitingVideo::create())->setTag(waitingVideoTag);
    }
    host::call("playVideoWithPage", page);
}

void ADSdk::showInterstitial(const std::string& page, const std::string& counterKey,
                             const std::function<void()>& onContinue) {
    if (onContinue) onContinue();
    // The switch has to be tested first, because checkInterstitialTime() starts a new interval
    // when it returns true. While interstitials are off, the stored time stays untouched.
    if (!OnlineParamCenter::getInstance()->getOnlineParam().turnOnInterstitial || !checkInterstitialTime()) return;
    if (!counterKey.empty()) KeyValueStore::set(counterKey, KeyValueStore::getInt(counterKey) + 1);
    host::call("showInterstitial", page);
}

// If the interval is over, starts a new one and returns true. A clock set back by more than it counts, too.
bool ADSdk::checkInterstitialTime() {
    const int64_t now = int64_t(Clock::wall());
    const int64_t last = numbers::parseInteger(KeyValueStore::getText("interstitialTime"));
    // With an interval of 60 and a last time of 1000, 1060 is still refused and 1061 passes. 900
    // passes too, as the distance is 100; without abs(), it would be refused until the clock had
    // caught up.
    if (std::abs(now - last) <= OnlineParamCenter::getInstance()->getOnlineParam().interval) return false;
    KeyValueStore::set("interstitialTime", std::to_string(now));
    return true;
}

void ADSdk::addEventProperty(Map& properties) {
    properties.emplace("cup", NetDataCenter::getInstance()->getUserInfo().RanksNum);
    properties.emplace("league_level", store().getDataForKey(key::unlockedLeague));
}

void ADSdk::trackGameEvent(const std::string& name, Map properties) {
    // `properties` is a copy, so the caller's map stays unchanged.
    addEventProperty(properties);
    trackEvent(name, properties);
}

void ADSdk::shareToPlatform(SharePlatform platform, const std::string& link, Done callback) {
    shareCallback = std::move(callback);
    host::call("shareToPlatform", int(platform), link);
}

void ADSdk::submitScore(int trophies) { host::call("submitScore", Settings::In().leaderboard, trophies); }

void ADSdk::goToDownloadNewVersion() { getInstance()->openUrl(Settings::In().newVersionLink); }

void ADSdk::loginWithCallBack(HttpUserInfo::EN_ACCOUNT_TYPE type, OnSignedIn callback) {
    // Stored for every type, even Apple, for which no host call follows. Guest and Facebook share
    // one call.
    getInstance()->m_loginCallBack = std::move(callback);
    switch (type) {
        case HttpUserInfo::Guest:
        case HttpUserInfo::Facebook: return host::call("loginWithFacebook");
        case HttpUserInfo::WeChat: return host::call("loginWithWeiXin");
        case HttpUserInfo::Publisher: return host::call("tobrinLoginWithThirdPartyAccount");
        case HttpUserInfo::Apple: return;
    }
}

void ADSdk::checkWords(const std::string& text, std::function<void(bool, std::string)> callback) {
    checkWordsCallback = std::move(callback);
    host::call("checkWords", text);
}

void ADSdk::addServerUrl(const std::string& address, bool last) { host::call("addServerUrl", hostOf(address), last); }
