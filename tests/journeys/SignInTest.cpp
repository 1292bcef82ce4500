// The login screen.

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/HttpUserInfo.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/login/PrivacyCheckLayer.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/UserLoginLayer_V2.h"
#include "economy/GameDataBaseManager.h"
#include "engine/host/Host.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/sound/Sound.h"
#include "engine/tree/Touch.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "modes/cup2022/Cup2022SkillLayer.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/engine/Peers.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/CommonUtils.h"

namespace {

using SignIn = WholeGame;

// An address lookup server that always sends this reply, or none.
class FakeLookupServer {
public:
    // The peer listens on a local port, and the game's lookup host is pointed there. Create the
    // object before the game looks up its servers.
    explicit FakeLookupServer(const std::string& body = {}) : body(body) {
        Settings::In().lookupHost = "127.0.0.1:" + std::to_string(peer.getPort());
    }
    // Puts the real host back, so that later lookups don't go to a port that is closed by then.
    ~FakeLookupServer() { Settings::In().lookupHost = realHost; }
    // The peer does nothing between calls, so a test must call this again and again while it
    // waits. With an empty body the request is read but gets no answer.
    void poll() {
        peer.poll();
        if (peer.requests.empty() || body.empty()) return;
        const std::string& request = peer.requests.back();
        // Cuts the path out of the request line. In "GET /a HTTP/1.1" the first space is at 3 and
        // the next at 6, so the path starts at 4 and has 2 characters: "/a".
        const size_t path = request.find(' ') + 1;
        peer.answers[request.substr(path, request.find(' ', path) - path)] = httpAnswer(body);
    }

private:
    // realHost is initialized before the constructor's body replaces the setting, so it holds the
    // previous host.
    const std::string body, realHost = Settings::In().lookupHost;
    HttpPeer peer;
};

}  // namespace

TEST_F(SignIn, LeadsToTheMenu) {
    host::call("setName", "小明🏸");
    std::string sounds;
    // The callback refers to a local string, so it is removed again before the test ends.
    Sound::In().onStart = [&](const std::string& name) { sounds += name + ' '; };
    waitFor("GuestLoginBtn");
    waitSeconds(1);
    saveScreenshot("login");

    // The player first cancels the host's sign-in.
    host::call("setSignsIn", false);
    // The cancelled attempt must leave the button usable, because the second tap has to lead on to
    // loading.
    tap("GuestLoginBtn");
    waitSeconds(1);
    host::call("setSignsIn", true);
    tap("GuestLoginBtn");
    waitFor("loading_Bar");
    saveScreenshot("login-loading");
    // This test signs in by hand instead of calling enterGame(), so it has to note the player's id
    // for the server checks itself.
    player = NetDataCenter::getInstance()->getUserId();
    skipTutorial();
    waitFor("ButtonMatch");
    Sound::In().onStart = nullptr;
    // Only the first two sounds are compared: the music, then the click of the button. What
    // follows them may vary.
    EXPECT_TRUE(sounds.starts_with("ResourcesV300/sounds/MainMusic1.mp3 ResourcesV300/sounds/button.mp3 ")) << sounds;

    // The emoji takes four bytes in UTF-8. The name must reach both the server and the character
    // in the game unchanged.
    EXPECT_EQ(server->getProfile(player)["Name"].toText(), "小明🏸");
    EXPECT_EQ(Global::In().playerCharacter->role.nick, "小明🏸");
    EXPECT_EQ(store().getDataForKey(key::energyDrink), 10);
    EXPECT_NE(store().getDataForKey(key::lastReset), "");
    // The two error texts are joined, so the check fails if either side met a message it couldn't
    // read.
    EXPECT_EQ(server->unreadableMessages() + KeyValueStore::getText("errorDataString"), "") << "unreadable messages";
}

// A screen of the last player saves its changes on closing. The next sign-in must not wait for them.
TEST_F(SignIn, IgnoresPendingChangesOfTheLastPlayer) {
    enterGame();
    openPopUp(Cup2022SkillLayer::create());
    // Changes the local data without waiting for the server, so the change is still pending when
    // the player signs out.
    store().setDataForKeyLocal({key::cupSkills[1], 1003});
    CommonUtils::transToLoginScene(false);
    waitFor("GuestLoginBtn");
    waitSeconds(1);
    tap("GuestLoginBtn");
    waitSeconds(1);
    // An empty HttpUserInfo stands for "nobody signed in". A different account string means that
    // the new sign-in has gone through.
    EXPECT_NE(HttpDataManager::getPlatformAccountString(), HttpUserInfo().account);
}

TEST_F(SignIn, ReturningPlayerKeepsTheAccount) {
    enterGame();
    // A copy, because the next enterGame() may set `player` to another id.
    const int first = player;
    host::call("sendReward", "coins", 50);
    waitSeconds(1);
    // A new player owns 500 coins, and the reward adds 50.
    EXPECT_EQ(balance("CoinsNum"), 550);

    CommonUtils::transToLoginScene(false);
    waitSeconds(0.1f);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserId(), 0) << "the session of the last player must be cleared";
    EXPECT_EQ(store().getDataForKey(key::lastReset), "");
    enterGame();
    EXPECT_EQ(player, first);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, 550);

    // Another open id must lead to a new player with the initial 500 coins, not to the 550 of the
    // first one.
    host::call("setOpenId", "another account");
    CommonUtils::transToLoginScene(false);
    waitSeconds(0.1f);
    enterGame();
    EXPECT_NE(player, first);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, 500);
}

TEST_F(SignIn, ReportsConnectionProblems) {
    {
        // The end of this block destroys the server and so closes its connection, which brings up
        // the message that the test waits for next.
        FakeLookupServer silentServer;
        // The comma runs poll() before each look at the screen; without it the server would never
        // take the request.
        waitUntil([&] { return silentServer.poll(), findVisible("quitBtn"); });
        waitSeconds(1);
        saveScreenshot("login-searching");
    }
    waitFor("YES");  // the silent server has closed the connection
    host::call("setServersAnswer", false);
    tap("YES");
    waitSeconds(1);
    // The retry has closed the message. It must come back once the retry has failed as well, for
    // which 15 seconds are allowed.
    EXPECT_FALSE(findVisible("YES"));
    waitFor("YES", 15);
    host::call("setServersAnswer", true);
    waitSeconds(1);
    saveScreenshot("login-no-server");
}

TEST_F(SignIn, RequiresAnUpdateForANewerServer) {
    // The address of the real test server is pasted in as the key of serverList, between the two
    // raw strings. The reply is therefore usable except for its version number, which is what must
    // stop the sign-in.
    FakeLookupServer newerServer(R"({"address":"","countryCode":"cn","netCodeVersion":106,"serverList":{")" +
                                 server->socketUrl() + R"(":""}})");
    waitUntil([&] { return newerServer.poll(), findVisible("Txt_Title"); });
    waitSeconds(1);
    saveScreenshot("login-update");
    EXPECT_FALSE(findVisible("GuestLoginBtn"));
    for (const char* answer : {"YES", "NO", "CloseBtn"}) {
        tap(answer);
        waitSeconds(1.5f);
        EXPECT_TRUE(findVisible("Txt_Title")) << "the update notice must stay open";
    }
}

TEST_F(SignIn, ReplacesALostConnectionAtOnce) {
    waitFor("GuestLoginBtn");
    // Starts a new server in place of the one that the login screen has connected to, so that
    // connection is lost before the tap.
    startServer();
    waitSeconds(1);
    tap("GuestLoginBtn");
    // The limit of one second matters: a slow reconnect would also get there in the end.
    waitFor("loading_Bar", 1);
}

TEST_F(SignIn, CanBeRetriedAfterAFailure) {
    enterGame();
    host::call("setSignsIn", false);
    CommonUtils::transToLoginScene(true);
    waitSeconds(2);
    host::call("setSignsIn", true);
    tap("GuestLoginBtn");
    waitFor("loading_Bar");

    // No login button is pressed after this. With a stored account type the login screen signs in
    // by itself, and this attempt meets the refusal.
    KeyValueStore::set("thirdPartyType", int(HttpUserInfo::WeChat));
    server->refuseNext(command::logIn, result::unavailable);
    CommonUtils::transToLoginScene(false);
    waitFor("YES");
    tap("YES");
    // After the message the player must get the button back, rather than be stuck on an empty
    // screen.
    EXPECT_TRUE(waitFor("GuestLoginBtn"));
}

TEST_F(SignIn, ReportsAFullDisk) {
    Files::createFolder(profile.path + "deduzezar500.db");  // a folder in place of the file: the game can't write it
    waitFor("GuestLoginBtn");
    tap("GuestLoginBtn");
    waitFor("YES");
    waitSeconds(1);
    saveScreenshot("login-disk-full");
    tap("YES");
    EXPECT_TRUE(waitFor("GuestLoginBtn"));
}

TEST_F(SignIn, ReportsADamagedDatabase) {
    const ScratchFolder damaged;
    // Writes a copy with the first 50000 bytes only. The intact file is read before the search
    // paths change and is not touched.
    Files::write(damaged.path + "riruvudur.db", Files::read("riruvudur.db").substr(0, 50000));
    std::vector<std::string> paths = Files::searchPaths();
    // The first path wins, so the game finds the damaged copy before the real file.
    paths.insert(paths.begin(), damaged.path);
    Files::setSearchPaths(paths);
    waitFor("GuestLoginBtn");
    tap("GuestLoginBtn");
    waitFor("YES");
    waitSeconds(1);
    saveScreenshot("login-damaged");
    tap("YES");
    EXPECT_TRUE(waitFor("GuestLoginBtn"));
    expectErrors(1);
}

TEST_F(SignIn, AgeNoticeCoversTheLoginButton) {
    waitFor("cadpaBtn");
    tap("cadpaBtn");
    waitSeconds(1);
    saveScreenshot("login-age");
    // The button lies under the notice, so the tap must not start loading. The enterGame() below
    // shows that it works once the notice is closed.
    tap("GuestLoginBtn");
    waitSeconds(1);
    EXPECT_FALSE(findVisible("loading_Bar"));
    tap("closeAgeTips");
    enterGame();
}

TEST_F(SignIn, PrivacyTermsAreAcceptedOnce) {
    enterGame();
    int agreed = 0;
    // Returns whether the terms were already accepted. If not, it opens them, and the callback
    // runs when the player agrees.
    const auto checkPrivacy = [&] { return PrivacyCheckLayer::checkPrivacyState([&] { ++agreed; }); };
    EXPECT_FALSE(checkPrivacy());
    waitSeconds(1);
    saveScreenshot("privacy");
    // This tap removes the tick, and the button to go on disappears until it is set again.
    tap("tickBtn");
    EXPECT_FALSE(findVisible("buttonGreen"));
    waitSeconds(0.5f);
    saveScreenshot("privacy-refused");
    tap("tickBtn");
    tap("buttonGreen");
    waitSeconds(1);
    EXPECT_FALSE(findVisible("tickBtn"));
    EXPECT_TRUE(checkPrivacy());
    // The second check returned true without running its callback, so the count stays at 1.
    EXPECT_EQ(agreed, 1);
}

TEST_F(SignIn, SucceedsAfterADisconnectAtAnyMoment) {
    // The moments are counted in seconds from the change to the login screen, and are spread over
    // the connection, the sign-in and the loading.
    for (const float moment : {0.05f, 0.13f, 0.16f, 0.2f, 0.3f, 0.45f, 0.6f, 0.7f, 0.75f, 0.9f}) {
        SCOPED_TRACE(moment);
        CommonUtils::transToLoginScene(false);
        step();
        // Goes on step by step and taps the button as soon as it shows, so that the disconnect
        // hits the sign-in at nearly the chosen moment.
        for (const double disconnectTime = now + moment; now < disconnectTime;) {
            step();
            tapIfVisible("GuestLoginBtn");
        }
        // The server goes away and the network is switched off for three seconds; then both come
        // back.
        server = nullptr;
        host::call("setNetwork", false);
        waitSeconds(3);
        startServer();
        host::call("setNetwork", true);
        const double reconnectTime = now;
        while (!Global::In().playerCharacter && now < reconnectTime + 60) {
            // At most one button is tapped in each round. The answer to an error message comes
            // first, and the login button last.
            tapIfVisible("YES") || tapIfVisible("quitBtn") || tapIfVisible("GuestLoginBtn");
            waitSeconds(0.5f);
        }
        EXPECT_TRUE(Global::In().playerCharacter);
    }
}

TEST_F(SignIn, BackKeyPressedTwiceQuits) {
    // Three presses do three things: the first closes the notice, the second warns, the third
    // quits.
    waitFor("GuestLoginBtn");
    tap("cadpaBtn");
    pressKey(KeyBack);
    EXPECT_FALSE(findVisible("closeAgeTips"));
    EXPECT_FALSE(Director::In().isEnded()) << "the first press must only close the notice";
    pressKey(KeyBack);
    EXPECT_FALSE(Director::In().isEnded()) << "a single press must only show a warning";
    pressKey(KeyBack);
    waitSeconds(0.5f);
    EXPECT_TRUE(Director::In().isEnded());
}
