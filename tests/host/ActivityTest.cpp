/*
 * Tests the host's Java activity in both directions: calls by method name with their answers and
 * log, and the callbacks that the stub game records. The activity is started in polled mode, so
 * its clock moves only when a test passes a later time, and delayed callbacks arrive at exact
 * milliseconds. Further calls, such as setDelay or setNetwork, change how the simulated services
 * behave. A test that needs another start, or wants to see what the profile keeps, ends the
 * activity first and then starts it again.
 */
#include <gtest/gtest.h>
#include <unistd.h>

#include <clocale>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <sstream>

#include "engine/host/Host.h"
#include "host/Activity.h"
#include "tests/gamestub/Callbacks.h"
#include "tests/support/Errors.h"
#include "tests/support/ScratchFolder.h"

using host::call;

namespace {

// Contains an emoji, which JNI's modified UTF-8 encodes differently.
const std::string player = "小明🏸 \"Bo\"";

// Fixture with the host's activity, a new profile, a stub game that records all callbacks, and a manual clock.
class ActivityTest : public testing::Test {
protected:
    ActivityTest() { start(); }
    // Ends the activity before emptying the text, so that nothing can be added afterwards.
    ~ActivityTest() override {
        activity::end();
        takeCallbacks();  // discarded, so that the next test starts without
    }

    // See StartingTheJvmKeepsTheLocale.
    static void SetUpTestSuite() { setenv("LC_ALL", "C.UTF-8", 1); }

    // A method of its own, because ASSERT macros return from their function and can't be used in a
    // constructor. The clock begins at 0 again with each new activity.
    void start() {
        time = 0;
        ASSERT_TRUE(activity::start({.profileFolder = folder.path, .game = GAME_STUB, .polled = true}));
    }

    // Advances the clock, and returns all callbacks, each after its time.
    std::string wait(int milliseconds) {
        std::string callbacks;
        for (const int end = time + milliseconds; time < end;) {
            // Moves in steps of 10, so even a callback without delay is noted at 10 at the
            // earliest. Callbacks of the same step share one time in front of them.
            call("poll", time += 10);
            if (const std::string now = takeCallbacks(); !now.empty()) callbacks += std::to_string(time) + ' ' + now;
        }
        return callbacks;
    }

    // Returns an empty text if there is no log yet.
    std::string calls() const {
        std::stringstream text;
        text << std::ifstream(folder.path + "calls.log").rdbuf();
        return text.str();
    }

    // Created before the constructor's body starts the activity and destroyed after the destructor
    // has ended it, so the profile exists the whole time.
    ScratchFolder folder;
    int time = 0;
};

}  // namespace

TEST_F(ActivityTest, AnswersAndLogsEveryCall) {
    std::string expected;
    for (const char* name :
         {"openNetworkSetting", "tobrinLoginWithThirdPartyAccount", "loginWithFacebook", "loginWithWeiXin",
          "setAgreePrivacyPolicy", "showUserProtocolDetail", "showPrivacyPolicyDetail", "exitGame", "followWeChat",
          "showUserCenter", "openPush", "rate"}) {
        call(name);
        // The expected log grows in the order of the calls, since the test compares the whole file
        // at its end. The maps below are sorted by name, which doesn't matter because the same
        // loop makes the call and adds the line.
        expected += name + std::string("()\n");
    }
    for (const auto& [name, answer] : std::map<std::string, bool>{{"isNetworkConnected", true},
                                                                  {"isMirdelHuaWei", false},
                                                                  {"isAgreePrivacyPolicy", true},
                                                                  {"couldUseWords", true}}) {
        EXPECT_EQ(call<bool>(name.c_str()), answer) << name;
        expected += name + "()\n";
    }
    // Checks just the lengths, as the ids of a new profile can't be known beforehand.
    for (const auto& [name, length] : std::map<std::string, size_t>{{"getUniquePsuedoID", 32},
                                                                    {"getAndroidId", 16},
                                                                    {"getmdImei", 0},
                                                                    {"getmdAndroidId", 0},
                                                                    {"getmdOaid", 0},
                                                                    {"getmyAndroidId", 0}}) {
        EXPECT_EQ(call<std::string>(name.c_str()).size(), length) << name;
        expected += name + "()\n";
    }

    // Form encoding: a space becomes a plus, the Chinese character its three UTF-8 bytes, and the
    // four marks at the end stay as they are.
    EXPECT_EQ(call<std::string>("getEncodeString", "&os=1 小.-*_"), "%26os%3D1+%E5%B0%8F.-*_");
    EXPECT_TRUE(call<bool>("getSwitchCn", "community"));
    EXPECT_TRUE(call<bool>("hasVideoWithPage", "gift"));
    call("addServerUrl", "127.0.0.1", true);
    call("checkWords", player);
    call("setMultiTouchEnable", true);
    call("enablePing", false, "127.0.0.1");
    call("playVideoWithPage", "free");
    call("showInterstitial", "pause");
    const Value::Map properties{{"round", "2_1"}, {"cup", 30}, {"rate", 0.5f}, {"ai", true}};
    call("trackEvent", "first_match", properties);
    call("trackUserSet", Value::Map{});
    call("trackAjustEvent", "abc123");
    call("setLevel", 7);
    call("submitScore", "board", -5);
    call("openUrl", "https://example.com/");
    // The line break must be logged as a backslash and an n, so that each call keeps to one line.
    call("shareToPlatform", 2, "line 1\nline 2");
    call("addLocalNotification", 11);
    // The raw string stops after the opening bracket of checkWords to insert the name, and
    // continues with the closing one.
    EXPECT_EQ(calls(), expected + R"(getEncodeString(&os=1 小.-*_)
getSwitchCn(community)
hasVideoWithPage(gift)
addServerUrl(127.0.0.1, true)
checkWords()" + player + R"()
setMultiTouchEnable(true)
enablePing(false, 127.0.0.1)
playVideoWithPage(free)
showInterstitial(pause)
trackEvent(first_match, {cup=30, rate=0.5, round=2_1})
trackUserSet({})
trackAjustEvent(abc123)
setLevel(7)
submitScore(board, -5)
openUrl(https://example.com/)
shareToPlatform(2, line 1\nline 2)
addLocalNotification(11)
)");
}

TEST_F(ActivityTest, CallbacksArriveDelayedFromAnotherThread) {
    // Each case makes its calls at time 0 and lists everything that must arrive within 2500
    // milliseconds, so an unexpected callback fails it too.
    const struct {
        std::function<void()> play;
        std::string callbacks;
    } cases[] = {
        {[] {
             call("addServerUrl", "one", false);
             call("addServerUrl", "two", true);
             call("addServerUrl", "three", true);
         },
         "50 PingTestResult one PingTestResult three "},
        {[] {
             call("setServersAnswer", false);
             call("addServerUrl", "one", true);
         },
         ""},
        {[] {
             call("setName", player);
             call("setOpenId", "local-1");
             call("tobrinLoginWithThirdPartyAccount");
         },
         R"(200 getLoginResult {"name":"小明🏸 \u0022Bo\u0022","openId":"local-1","picture":""} )"
         "uploadThirdPartyUserName " +
             player + ' '},
        {[] {
             // A refused login still answers, with an empty text that leaves two spaces, and no
             // user name is uploaded.
             call("setSignsIn", false);
             call("tobrinLoginWithThirdPartyAccount");
         },
         "200 getLoginResult  "},
        {[] {
             // Both texts are answered after the same delay and in the order of the calls; one
             // refused word is enough to reject the second.
             call("refuseWord", "rude");
             call("checkWords", player);
             call("checkWords", "so rude!");
         },
         "100 checkWordsResult true " + player + " checkWordsResult false so rude! "},
        {[] { call("playVideoWithPage", "free"); }, "300 VideoShowed 1300 WatchedVedio true "},
        {[] {
             // The video is still reported as shown and ends a second later; only the final answer
             // changes to false.
             call("setVideoReady", false);
             call("playVideoWithPage", "free");
         },
         "300 VideoShowed 1300 WatchedVedio false "},
        {[] { call("showInterstitial", "pause"); }, "300 AdShowed 1300 AdClosed "},
        {[] { call("shareToPlatform", 1, "link"); }, "200 shareResult true "},
        {[] { call("exitGame"); }, "10 showToast 再按一次退出游戏 "},
        {[] {
             // Without a network neither the server nor the ping answers, although 2500
             // milliseconds would be enough for two pings.
             call("setNetwork", false);
             call("addServerUrl", "one", true);
             call("enablePing", true, "one");
         },
         "10 onNetStateChanged none "},
        {[] {
             // All four come in the first step, in the order of the calls, and so share the time
             // 10.
             call("sendDeepLink", "link");
             call("sendReward", "coins", 50);
             call("sendPause");
             call("sendResume");
         },
         "10 onDeepLinkResult link getTaskReward coins 50 pauseTessoGame resumeTessoGame "},
        {[] {
             // Replaces the 200 milliseconds that sharing took above. Even with 0 the callback
             // waits for the next poll.
             call("setDelay", "shareResult", 0);
             call("shareToPlatform", 1, "link");
         },
         "10 shareResult true "},
    };
    for (const auto& [play, callbacks] : cases) {
        play();
        EXPECT_EQ(takeCallbacks() + wait(2500), callbacks);
        // A new activity for each case, so that settings such as setNetwork don't reach the next
        // one.
        activity::end();
        start();
    }
}

TEST_F(ActivityTest, PingsOnceASecondUntilSwitchedOff) {
    call("enablePing", true, "127.0.0.1");
    wait(500);
    // Switching off and on again must restart the interval. Counted from 500, the pings come at
    // 1500 and 2500; a first timer that kept running would add others at 1000 and 2000.
    call("enablePing", false, "127.0.0.1");
    call("enablePing", true, "127.0.0.1");
    call("setPing", 45);
    EXPECT_EQ(wait(2000), "1500 onPingResult 45 2500 onPingResult 45 ");
    call("enablePing", false, "127.0.0.1");
    EXPECT_EQ(wait(2000), "");
    call("setPing", 0);  // measures the real ping
    call("enablePing", true, "127.0.0.1");
    // The measured time varies, so just the arrival of a callback is checked.
    EXPECT_NE(wait(1000).find("onPingResult"), std::string::npos);
}

TEST_F(ActivityTest, IdentityIsKeptInTheProfile) {
    // Joins both ids and the login answer to one text. It must be the first to move the clock
    // after a start: the answer then begins with "200 ", the four characters cut off here.
    const auto identity = [this] {
        call("tobrinLoginWithThirdPartyAccount");
        return call<std::string>("getUniquePsuedoID") + call<std::string>("getAndroidId") + wait(200).substr(4);
    };
    const std::string first = identity();
    EXPECT_FALSE(call<bool>("isAgreePrivacyPolicy"));
    call("setAgreePrivacyPolicy");

    activity::end();
    start();
    EXPECT_EQ(identity(), first);
    EXPECT_TRUE(call<bool>("isAgreePrivacyPolicy"));

    activity::end();
    // The byte ff can't occur in UTF-8. One damaged line must not cost the player the identity
    // stored in the others.
    std::ofstream(folder.path + "profile.properties", std::ios::app) << "damaged=\xff\n";
    start();
    EXPECT_EQ(identity(), first);

    activity::end();
    // Another profile, in a folder whose name has Chinese characters, an emoji and quotes. It must
    // get an id of its own, and its log must land under exactly this path.
    ASSERT_TRUE(activity::start({.profileFolder = folder.path + player, .game = GAME_STUB, .polled = true}));
    // The first 32 characters of the joined text are the id that getUniquePsuedoID returned.
    EXPECT_NE(call<std::string>("getUniquePsuedoID"), first.substr(0, 32));
    EXPECT_TRUE(std::filesystem::exists(folder.path + player + "/calls.log"));
}

// Replaces the browser with a script that copies the page.
TEST_F(ActivityTest, OpensBundledPagesInTheBrowser) {
    activity::end();
    const std::string browser = folder.path + "xdg-open", shown = folder.path + "shown";
    // Copies to a temporary name and then renames, so that the waiting test can't find a
    // half-written page.
    std::ofstream(browser) << "#!/bin/sh\ncp \"$1\" " << shown << ".new && mv " << shown << ".new " << shown << "\n";
    std::filesystem::permissions(browser, std::filesystem::perms::owner_all);
    // The scratch folder comes first in the path, so its xdg-open is found before an installed
    // one.
    setenv("PATH", (folder.path + ":" + std::getenv("PATH")).c_str(), 1);
    ASSERT_TRUE(activity::start({.profileFolder = folder.path, .game = GAME_STUB, .isDesktop = true, .polled = true}));

    const auto opensPage = [&](const char* title) {
        // The script runs as a process of its own, so this waits in real time, up to 500 times 10
        // milliseconds, while it also moves the activity's clock.
        for (int i = 0; i < 500 && !std::filesystem::exists(shown); ++i) wait(10), usleep(10000);
        std::stringstream text;
        text << std::ifstream(shown).rdbuf();
        // Removed, or the next check would find this page at once instead of waiting for its own.
        std::filesystem::remove(shown);
        return text.str().find(title) != std::string::npos;
    };
    call("showUserProtocolDetail");
    EXPECT_TRUE(opensPage("用户协议"));
    call("openUrl", "pages/privacy.html");
    EXPECT_TRUE(opensPage("隐私政策"));

    // Overwriting the file keeps its permissions, so the script stays executable and now fails
    // with an exit code.
    std::ofstream(browser) << "#!/bin/sh\nexit 3\n";
    // Drops what was recorded so far, because the loop below stops at the first text that it gets.
    takeCallbacks();
    call("showUserProtocolDetail");
    std::string toast;
    for (int i = 0; i < 500 && toast.empty(); ++i) toast = wait(10), usleep(10000);
    EXPECT_NE(toast.find("showToast 没有浏览器能打开这个页面"), std::string::npos);
}

TEST_F(ActivityTest, MissingAndThrowingMethodsReturnDefaults) {
    EXPECT_FALSE(call<bool>("hasVideoWithPage", 1)) << "found a method with another signature";
    // The method exists but returns a string, so asking for an int gives the default as well.
    EXPECT_EQ(call<int>("getAndroidId"), 0);
    EXPECT_EQ(call<std::string>("noSuchMethod", Value::Map{}), "");
    // Announced before the call whose exception gets logged as an error.
    expectErrors(1);
    // It throws because the calling thread doesn't own the object's monitor.
    call("notify");  // every Java object has it, and it throws
    // JNI allows hardly any call while an exception is pending, so a correct answer shows that it
    // was cleared.
    EXPECT_TRUE(call<bool>("isNetworkConnected"));
}

// The JVM would switch the program to the locale of the environment.
TEST_F(ActivityTest, StartingTheJvmKeepsTheLocale) { EXPECT_STREQ(std::setlocale(LC_ALL, nullptr), "C"); }
