#pragma once

#include <functional>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"
#include "NetSystem/login/SocialAccountUserInfo.h"
#include "engine/host/Host.h"

namespace ui {
class Button;
}

// Where friends find the game.
std::string getShareUrl();

enum class SharePlatform : int { Friends = 1, Moments = 2 };

// The bridge to the host's activity, which owns everything around the game: videos, analytics, sharing, sign-in, the
// device. Calls return at once; what takes time is reported later (HostReports.cpp), always on the main thread.
class ADSdk {
public:
    using Map = Value::Map;
    using Done = std::function<void(bool)>;

    static ADSdk* getInstance();

    // ---- Videos and interstitials. The page names the place in the game.
    bool hasVideo(const std::string& page) { return host::call<bool>("hasVideoWithPage", page); }
    // `callback` runs once, with whether the video was watched to its end.
    void playVideoWithCallBack(Done callback, const std::string& page);
    // The button is on as long as there is a video for it: the host may need a while to load the next one.
    static void enableVideoButton(ui::Button& button, const std::string& page, bool on);
    // The caller goes on at once, whether an interstitial follows or not. The device counts them under `counterKey`.
    void showInterstitial(const std::string& page, const std::string& counterKey, const std::function<void()>& goOn);

    // ---- Analytics. Whole numbers, floats and texts arrive, values of other kinds don't.
    // What most events tell besides: trophies and highest league.
    static void addEventProperty(Map& properties);
    void trackEvent(const std::string& name, const Map& properties) { host::call("trackEvent", name, properties); }
    // With what addEventProperty adds.
    void trackGameEvent(const std::string& name, Map properties);
    void trackUserSet(const Map& properties) { host::call("trackUserSet", properties); }
    void sendAdjustEvent(const std::string& token) { host::call("trackAjustEvent", token); }
    void setLevel(int matches) { host::call("setLevel", matches); }

    // ---- Friends and the public
    void shareToPlatform(SharePlatform platform, const std::string& link, Done callback);
    void submitScore(int trophies);
    void rate() { host::call("rate"); }
    void followWeChat() { host::call("followWeChat"); }
    void openUrl(const std::string& address) { host::call("openUrl", address); }
    static void goToDownloadNewVersion();

    // ---- Sign-in and consent
    // `callback` hears of every sign-in until another one takes its place.
    using SignedIn = std::function<void(bool, SocialAccountUserInfo)>;
    static void loginWithCallBack(HttpUserInfo::EN_ACCOUNT_TYPE type, SignedIn callback);
    void showUserCenter() { host::call("showUserCenter"); }
    bool isAgreePrivacyPolicy() { return host::call<bool>("isAgreePrivacyPolicy"); }
    void setAgreePrivacyPolicy() { host::call("setAgreePrivacyPolicy"); }
    void showUserProtocolDetail() { host::call("showUserProtocolDetail"); }
    void showPrivacyPolicyDetail() { host::call("showPrivacyPolicyDetail"); }

    // ---- What players type. Without permission their numbers stand for their names.
    bool couldUseWords() { return host::call<bool>("couldUseWords"); }
    void checkWords(const std::string& text, std::function<void(bool, std::string)> callback);

    // ---- Network
    bool isNetworkConnected() { return host::call<bool>("isNetworkConnected"); }
    void openNetworkSetting() { host::call("openNetworkSetting"); }
    // The host compares the servers when it knows the last one, and reports the quickest.
    void addServerUrl(const std::string& address, bool last);
    // While on, the event "pingNum" comes once a second with the milliseconds to this server.
    void enablePing(bool on, const std::string& server) { host::call("enablePing", on, server); }
    std::string urlEncode(const std::string& text) { return host::call<std::string>("getEncodeString", text); }

    // ---- Device and edition
    static std::string getImei() { return host::call<std::string>("getUniquePsuedoID"); }
    static std::string getAndroidId() { return host::call<std::string>("getAndroidId"); }
    static std::string getPlatformToken() { return "android"; }
    static bool isCnVersion() { return true; }
    bool isMirdelHuaWei() { return host::call<bool>("isMirdelHuaWei"); }
    bool getSwitchCn(const std::string& name) { return host::call<bool>("getSwitchCn", name); }
    void setMultiTouchEnable(bool on) { host::call("setMultiTouchEnable", on); }
    void onExit() { host::call("exitGame"); }

    // ---- Notices, of which this edition shows none
    void addLocalNotification(int /*id*/, int /*delay*/, const std::string& /*text*/, const std::string& /*title*/) {}
    // The method's name is the host's own.
    void removeLocalNotification(int id) { host::call("addLocalNotification", id); }
    void openPush() { host::call("openPush"); }

    // ---- What the host has reported, or will
    std::string socialUserName;
    std::string deepLinkText;  // until the main menu has followed it
    Done videoCallback, shareCallback;
    std::function<void(bool, std::string)> checkWordsCallback;
    SignedIn m_loginCallBack;

    // The waiting sign that covers the game until the video has started.
    static constexpr int waitingVideoTag = 11028;

private:
    bool checkInterstitialTime();
};
