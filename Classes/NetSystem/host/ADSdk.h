#pragma once

#include <functional>
#include <string>

#include "NetSystem/connection/HttpUserInfo.h"
#include "NetSystem/login/SocialAccountUserInfo.h"
#include "engine/host/Host.h"

namespace ui {
class Button;
}

// Link to the game, for sharing.
std::string getShareUrl();

enum class SharePlatform : int { Friends = 1, Moments = 2 };

// The bridge to the host's activity, which provides videos, analytics, sharing, sign-in and device functions. Calls
// return at once; results that take time arrive later (HostReports.cpp), always on the main thread.
class ADSdk {
public:
    using Map = Value::Map;
    using Done = std::function<void(bool)>;

    static ADSdk* getInstance();

    // ---- Videos and interstitials. `page` is the placement in the game.
    bool hasVideo(const std::string& page) { return host::call<bool>("hasVideoWithPage", page); }
    // `callback` runs once, with whether the video was watched to its end.
    void playVideoWithCallBack(Done callback, const std::string& page);
    // Enables the button while a video is loaded for it. With `on` false, disables it.
    static void enableVideoButton(ui::Button& button, const std::string& page, bool on);
    // `onContinue` runs at once, whether an interstitial follows or not. Shown ones are counted under `counterKey`.
    void showInterstitial(const std::string& page, const std::string& counterKey,
                          const std::function<void()>& onContinue);

    // ---- Analytics. Only int, float and text properties arrive.
    // Adds the player's trophies and highest league.
    static void addEventProperty(Map& properties);
    void trackEvent(const std::string& name, const Map& properties) { host::call("trackEvent", name, properties); }
    // Also sends the properties of addEventProperty().
    void trackGameEvent(const std::string& name, Map properties);
    void trackUserSet(const Map& properties) { host::call("trackUserSet", properties); }
    void sendAdjustEvent(const std::string& token) { host::call("trackAjustEvent", token); }
    void setLevel(int matches) { host::call("setLevel", matches); }

    // ---- Sharing, rating and links
    void shareToPlatform(SharePlatform platform, const std::string& link, Done callback);
    void submitScore(int trophies);
    void rate() { host::call("rate"); }
    void followWeChat() { host::call("followWeChat"); }
    void openUrl(const std::string& address) { host::call("openUrl", address); }
    static void goToDownloadNewVersion();

    // ---- Sign-in and consent
    // `callback` runs for every sign-in until it is replaced.
    using OnSignedIn = std::function<void(bool, SocialAccountUserInfo)>;
    static void loginWithCallBack(HttpUserInfo::EN_ACCOUNT_TYPE type, OnSignedIn callback);
    void showUserCenter() { host::call("showUserCenter"); }
    bool isAgreePrivacyPolicy() { return host::call<bool>("isAgreePrivacyPolicy"); }
    void setAgreePrivacyPolicy() { host::call("setAgreePrivacyPolicy"); }
    void showUserProtocolDetail() { host::call("showUserProtocolDetail"); }
    void showPrivacyPolicyDetail() { host::call("showPrivacyPolicyDetail"); }

    // ---- Text that players type. Without permission, ids are shown instead of names.
    bool couldUseWords() { return host::call<bool>("couldUseWords"); }
    void checkWords(const std::string& text, std::function<void(bool, std::string)> callback);

    // ---- Network
    bool isNetworkConnected() { return host::call<bool>("isNetworkConnected"); }
    void openNetworkSetting() { host::call("openNetworkSetting"); }
    // After the last one, the host reports which server to use.
    void addServerUrl(const std::string& address, bool last);
    // While on, dispatches "pingNum" once a second with the ping to this server, in ms.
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

    // ---- Local notifications, which this edition doesn't show
    void addLocalNotification(int /*id*/, int /*delay*/, const std::string& /*text*/, const std::string& /*title*/) {}
    // Not a typo: the host removes notifications by this method.
    void removeLocalNotification(int id) { host::call("addLocalNotification", id); }
    void openPush() { host::call("openPush"); }

    // ---- Reports of the host, and the callbacks for them
    std::string socialUserName;
    std::string deepLinkText;  // cleared when the main menu has followed it
    Done videoCallback, shareCallback;
    std::function<void(bool, std::string)> checkWordsCallback;
    OnSignedIn m_loginCallBack;

    // Tag of the spinner that covers the game until the video has started.
    static constexpr int waitingVideoTag = 11028;

private:
    bool checkInterstitialTime();
};
