// Game and host call each other through a real JVM.

#include <fstream>
#include <sstream>

#include "NetSystem/host/ADSdk.h"
#include "NetSystem/host/InterstitialAdsManager.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "host/Activity.h"
#include "kit/Json.h"
#include "kit/KeyValueStore.h"
#include "kit/Log.h"
#include "tests/journeys/Journey.h"

namespace {

// Tests both directions of the bridge between the game and its Java host. Calls to the host are
// read back from a log file in the profile folder; callbacks to the game are gathered as text in
// `callbacks`, and the host's own log lines in `reports`. The host runs on a clock that the test
// moves by polling, so the order of callbacks is the same in each run. A poll is followed by a
// step of the game, which delivers what the host sent.
class HostTest : public Journey {
protected:
    HostTest() {
        // In polled mode the host does its delayed work when a test calls "poll", not when real
        // time passes.
        EXPECT_TRUE(activity::start({.profileFolder = profile.path, .game = GAME, .polled = true}));
        Log::setSink([this](Log::Level, std::string_view line) {
            constexpr std::string_view start = "The host reports ";
            // Keeps the word after the prefix and adds a space, so that the reports form one line
            // to compare.
            if (line.starts_with(start)) reports += std::string(line.substr(start.size())) + ' ';
        });
    }
    ~HostTest() override {
        activity::end();
        runSteps(1);  // delivers the last callbacks before the next test
        // The sink captures `this`, so it must be gone before the fixture is. It stays until the
        // last callbacks are through.
        Log::setSink({});
    }

    // Takes the time since the last poll, but tells the host the total: pollAfter(50) twice and
    // then pollAfter(100) polls at 50, 100 and 200.
    void pollAfter(int milliseconds) {
        host::call("poll", time += milliseconds);
        runSteps(1);
    }
    std::string calls() const {
        std::stringstream text;
        text << std::ifstream(profile.path + "calls.log").rdbuf();
        return text.str();
    }
    void log(const std::string& text) { callbacks += text + '\n'; }
    void listen(Events& events, const std::string& name, const std::function<std::string(void*)>& read = {}) {
        // Copies `name` and `read` into the listener, which outlives this call. Without a reader
        // it logs the bare name and leaves the data alone.
        events.listen(
            name, [=, this](void* data) { log(read ? name + ' ' + read(data) : name); }, owner);
    }

    const RefPtr<Ref> owner = make<Ref>();
    int time = 0;
    std::string callbacks, reports;
};

}  // namespace

TEST_F(HostTest, CallsReachTheHost) {
    ADSdk& sdk = *ADSdk::getInstance();
    EXPECT_TRUE(sdk.hasVideo("free") && sdk.couldUseWords() && sdk.isNetworkConnected() &&
                sdk.getSwitchCn("community"));
    EXPECT_FALSE(sdk.isAgreePrivacyPolicy() || sdk.isMirdelHuaWei());
    EXPECT_EQ(ADSdk::getImei().size() + ADSdk::getAndroidId().size(), 48);
    EXPECT_EQ(sdk.urlEncode("&os=1"), "%26os%3D1");
    sdk.playVideoWithCallBack({}, "free");
    // The host's log lists the attributes sorted by key, not in the order given here, and it has
    // no entry for the boolean one.
    sdk.trackEvent("first_match", {{"round", "2_1"}, {"cup", 30}, {"rate", 0.5f}, {"ai", true}});
    sdk.trackUserSet({{"active_day", 3}});
    sdk.sendAdjustEvent("abc123");
    sdk.setLevel(7);
    sdk.shareToPlatform(SharePlatform::Moments, "link", {});
    sdk.submitScore(5);
    sdk.rate();
    sdk.followWeChat();
    sdk.openUrl("https://example.com/");
    ADSdk::goToDownloadNewVersion();
    // Counts through the account types, so it needs their values to be consecutive. The log below
    // expects four sign-in calls from this loop.
    for (int type = HttpUserInfo::Guest; type <= HttpUserInfo::Apple; ++type)
        ADSdk::loginWithCallBack(HttpUserInfo::EN_ACCOUNT_TYPE(type), {});
    sdk.showUserCenter();
    sdk.setAgreePrivacyPolicy();
    sdk.showUserProtocolDetail();
    sdk.showPrivacyPolicyDetail();
    // The shuttlecock takes four bytes in UTF-8 but two char units in a Java string, so it shows
    // whether such text survives the crossing.
    sdk.checkWords("小明🏸", {});
    sdk.openNetworkSetting();
    // The host is given the bare server name: the log shows neither the scheme nor the port.
    sdk.addServerUrl("wss://game.example.com:8443", false);
    sdk.addServerUrl("ws://127.0.0.1", true);
    sdk.enablePing(true, "127.0.0.1");
    sdk.setMultiTouchEnable(true);
    sdk.removeLocalNotification(11);
    sdk.openPush();
    sdk.onExit();
    // The whole log is compared, so an extra, missing or reordered call fails the test.
    EXPECT_EQ(calls(), R"(hasVideoWithPage(free)
couldUseWords()
isNetworkConnected()
getSwitchCn(community)
isAgreePrivacyPolicy()
isMirdelHuaWei()
getUniquePsuedoID()
getAndroidId()
getEncodeString(&os=1)
playVideoWithPage(free)
trackEvent(first_match, {cup=30, rate=0.5, round=2_1})
trackUserSet({active_day=3})
trackAjustEvent(abc123)
setLevel(7)
shareToPlatform(2, link)
submitScore(riruvudur-trophies, 5)
rate()
followWeChat()
openUrl(https://example.com/)
openUrl(https://example.com/riruvudur/download)
loginWithFacebook()
loginWithFacebook()
loginWithWeiXin()
tobrinLoginWithThirdPartyAccount()
showUserCenter()
setAgreePrivacyPolicy()
showUserProtocolDetail()
showPrivacyPolicyDetail()
checkWords(小明🏸)
openNetworkSetting()
addServerUrl(game.example.com, false)
addServerUrl(127.0.0.1, true)
enablePing(true, 127.0.0.1)
setMultiTouchEnable(true)
addLocalNotification(11)
openPush()
exitGame()
)");
}

TEST_F(HostTest, OnlyADoubleBackPressQuits) {
    ADSdk& sdk = *ADSdk::getInstance();
    for (int press = 0; press < 2; ++press) {
        sdk.onExit();
        pollAfter(1);
        EXPECT_TRUE(findVisible("tipsNodeName"));
        saveScreenshot("press-back-again");
        // Lets the first press expire. The second one comes 2001 milliseconds after it and must
        // again bring up the hint instead of quitting.
        pollAfter(2000);
    }
    EXPECT_FALSE(Director::In().isEnded());
    sdk.onExit();
    // Two presses with no poll between them count as a double press.
    sdk.onExit();
    pollAfter(1);
    EXPECT_TRUE(Director::In().isEnded());
}

TEST_F(HostTest, CallbacksReachTheGame) {
    // The events pass an untyped pointer, so the reader has to match what the sender points to: a
    // string for the link, an int for the ping.
    const auto text = [](void* data) { return *static_cast<std::string*>(data); };
    const auto number = [](void* data) { return std::to_string(*static_cast<int*>(data)); };
    listen(Events::In(), "deepLinkResult", text);
    listen(Events::In(), "pingNum", number);
    for (const char* name : {"networkOn", "networkOff", "AdShowed", "AdClosed"}) listen(Events::notifications(), name);
    // An earlier reply of the server may have turned interstitials off.
    OnlineParamCenter::getInstance()->initParams(Json::parse(R"({"turnOnInterstitial":true})"));
    ADSdk& sdk = *ADSdk::getInstance();
    host::call("setName", "小明");
    host::call("setOpenId", "local-1");
    ADSdk::loginWithCallBack(HttpUserInfo::Publisher, [this](bool signedIn, const SocialAccountUserInfo& account) {
        // Logs the length of the ID. The host's ID has 7 characters, but the expected log says 32,
        // so the game is given another form of it.
        log((signedIn ? "signed in " : "not signed in ") + account.name + ' ' + std::to_string(account.openId.size()));
    });
    sdk.checkWords("小明🏸", [this](bool allowed, const std::string& words) {
        log((allowed ? "allowed " : "refused ") + words);
    });
    sdk.shareToPlatform(SharePlatform::Friends, "link", [this](bool shared) { log(shared ? "shared" : "not shared"); });
    sdk.playVideoWithCallBack([this](bool watched) { log(watched ? "watched" : "cancelled"); }, "free");
    sdk.showInterstitial("pause", "pauseInterstitial", [this] { log("continued"); });
    // Both requests let the game continue, yet the counter checked at the end is 1: the second
    // request shows no ad and isn't counted.
    sdk.showInterstitial("pause", "pauseInterstitial", [this] { log("continued without an ad"); });
    sdk.addServerUrl("ws://127.0.0.1:1", true);
    sdk.enablePing(true, "127.0.0.1");
    host::call("sendDeepLink", "link");
    host::call("sendReward", "coins", 50);
    // These polls fall at 50, 100, 200, 300 and 1000 milliseconds. Small steps keep apart
    // callbacks that the host sends after different delays.
    pollAfter(50);
    pollAfter(50);
    pollAfter(100);
    pollAfter(100);
    pollAfter(700);
    // Stops the ping after its first result, so that the expected log holds a single pingNum.
    sdk.enablePing(false, "127.0.0.1");
    pollAfter(300);
    host::call("setNetwork", false);
    // Polls between the two changes, so that the game is told about the loss before the network is
    // back.
    pollAfter(10);
    host::call("setNetwork", true);
    host::call("setSignsIn", false);
    // Signs in again with the callback that the first sign-in left in the SDK, so the outcome
    // lands in the same log.
    ADSdk::loginWithCallBack(HttpUserInfo::Publisher, ADSdk::getInstance()->m_loginCallBack);
    pollAfter(200);
    host::call("setSignsIn", true);
    host::call("setOpenId", "");
    ADSdk::loginWithCallBack(HttpUserInfo::Publisher, ADSdk::getInstance()->m_loginCallBack);
    pollAfter(200);

    EXPECT_EQ(callbacks, R"(continued
continued without an ad
deepLinkResult link
allowed 小明🏸
signed in 小明 32
shared
AdShowed
pingNum 30
watched
AdClosed
networkOff
networkOn
not signed in  0
not signed in  0
)");
    // Has more entries than `callbacks`, since it also covers reports that no listener here logs,
    // such as getTaskReward.
    EXPECT_EQ(reports,
              "onDeepLinkResult getTaskReward PingTestResult checkWordsResult getLoginResult uploadThirdPartyUserName "
              "shareResult VideoShowed AdShowed WatchedVedio AdClosed onNetStateChanged onNetStateChanged "
              "getLoginResult getLoginResult uploadThirdPartyUserName ");
    EXPECT_EQ(sdk.socialUserName, "小明");
    EXPECT_EQ(sdk.deepLinkText, "link");
    EXPECT_EQ(KeyValueStore::getInt("pauseInterstitial"), 1);
    // The host's plain ID must not end up in the stored account data.
    EXPECT_EQ(KeyValueStore::getText("social_user_info").find("local-1"), std::string::npos);
}

TEST_F(HostTest, PausesAndResumesTheGame) {
    host::call("sendPause");
    // Polls without a step of the game: the director has to be stopped by the time the poll
    // returns.
    host::call("poll", ++time);
    EXPECT_TRUE(Director::In().isStopped());
    host::call("sendResume");
    host::call("poll", ++time);
    EXPECT_FALSE(Director::In().isStopped());
}
