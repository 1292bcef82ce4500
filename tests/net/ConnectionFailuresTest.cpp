/*
 * Breaks the link between game and server in different ways and checks what the player sees and
 * which balance the server ends up with. The first tests sign in, arm a failure on the server,
 * send requests and step the shared clock until callbackLog or a visible dialog button shows the
 * outcome. The failure comes before the requests, so that it applies to their replies. The tests
 * on UnsentMessagesTest end the game while requests are still unsent, and check the balance after
 * the next sign-in.
 */
#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/UnsentMessages.h"
#include "core/MyTimeTools.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Player.h"
#include "ui/dialogs/PopUpLayerNew.h"

using namespace NetModelSpace;

// Each case sends two requests that add 1 and 10 coins. If the server executed a resent one again,
// the balance would rise by 12, 21 or 22 instead of 11.
TEST_F(ClientServerTest, UnansweredRequestIsResentAndExecutedOnce) {
    const struct {
        const char* name;
        std::function<void()> fail;
        // Limits in seconds of the shared clock. A lower limit above zero proves that the failure
        // took effect, as undisturbed replies arrive within 0.5 seconds.
        float minSeconds, maxSeconds;
    } cases[] = {
        {"no failure", [] {}, 0, 0.5f},
        {"one reply is lost", [&] { server->dropReplies(1); }, 4, 7},
        {"both replies are lost", [&] { server->dropReplies(2); }, 4, 13},
        {"all replies are lost until the reconnect", [&] { server->dropReplies(3); }, 9, 13},
        {"the server disconnects", [&] { server->disconnect(player); }, 0, 7},
        {"the server restarts", [&] { startServer(); }, 0, 7},
    };
    signIn();
    int coins = balance("CoinsNum");
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        callbackLog.clear();
        const double start = now;
        each.fail();
        addCurrency("first", "CoinsNum", 1, logCallback("first"));
        addCurrency("second", "CoinsNum", 10, logCallback("second"));
        // When a reply is lost, the second request can finish first, so both orders count. A
        // failed request would log a "!" and match neither.
        waitUntil([&] { return callbackLog == "first second " || callbackLog == "second first "; }, "YES");
        EXPECT_GE(now - start, each.minSeconds);
        EXPECT_LE(now - start, each.maxSeconds);
        EXPECT_EQ(balance("CoinsNum"), coins += 11);
        waitSeconds(0.5f);
    }
}

// All pending requests share one reconnect, without a dialog.
TEST_F(ClientServerTest, LostConnectionIsRestoredSilently) {
    signIn();
    server->disconnect(player);
    waitSeconds(0.5f);
    for (const char* name : {"a", "b", "c"}) addCurrency(name, "CoinsNum", 1, logCallback(name));
    const double start = now;
    // Stops at a dialog too, so that the check below reports it instead of the time limit of
    // waitUntil().
    waitUntil([&] { return callbackLog == "a b c " || findVisible("YES"); });
    EXPECT_FALSE(findVisible("YES"));
    EXPECT_LT(now - start, 1);
}

// Each reply takes longer than the game's timeout.
TEST_F(ClientServerTest, SlowRepliesCauseNoReconnect) {
    signIn();
    server->delayReplies(100, 7);
    const double start = now;
    for (const char* name : {"a", "b", "c", "d"}) {
        addCurrency(name, "CoinsNum", 1, logCallback(name));
        waitSeconds(1);
    }
    waitUntil([&] { return callbackLog == "a b c d " || findVisible("YES"); });
    EXPECT_FALSE(findVisible("YES"));
    // The last request goes out after 3 seconds and its reply takes 7 more, so the log is complete
    // after about 10.
    EXPECT_LT(now - start, 11);
}

// Otherwise the first device would overwrite newer data of the second one.
TEST_F(ClientServerTest, SignInOnAnotherDeviceEndsTheSession) {
    for (const bool isDisconnected : {false, true}) {
        SCOPED_TRACE(isDisconnected ? "the first device is disconnected" : "the first device is notified");
        signIn();
        if (isDisconnected) server->disconnect(player);
        waitSeconds(0.5f);
        Player tablet(*server);
        tablet.logIn("bo", Player::LoginScreen, "tablet");
        waitSeconds(0.5f);
        EXPECT_FALSE(findVisible("YES")) << "the notice must wait until the player does something here";
        for (const char* name : {"a", "b"}) addCurrency(name, "CoinsNum", 1, logCallback(name));
        waitSeconds(7);
        EXPECT_TRUE(findVisible("YES"));
        EXPECT_TRUE(tablet.isConnected());
        // Neither request may report back, not even as failed: logCallback() would write an entry
        // in both cases.
        EXPECT_EQ(callbackLog, "");
        restartGame();
    }
}

TEST_F(ClientServerTest, UnnumberedRequestIsDroppedWithANotice) {
    signIn();
    server->dropReplies(1);
    // Without a message ID and with the style Once, the request is given up after the lost reply.
    // The callback ignores its flag and would log a failure too, so an empty log means that it
    // hasn't run.
    SocketSendMsgUtils_abstract::ask<std::string>(command::setProfile, "name",
                                                  std::string(R"({"googleUserName":"Bo"})"),
                                                  [this](bool, const std::string&) { callbackLog += "answered"; },
                                                  {.style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
    waitSeconds(4);
    EXPECT_FALSE(findVisible("YES"));
    waitFor("YES");
    EXPECT_EQ(callbackLog, "");
}

TEST_F(ClientServerTest, RefusalsShowAtMostOneNotice) {
    const struct {
        int code;
        bool isShown, endsSession;
    } cases[] = {{result::invalidRequest, false, false}, {result::noFreeSlot, false, false},
                 {result::unavailable, true, false},     {result::accountTaken, true, false},
                 {result::tooFewCoins, true, true},      {-3, true, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE("result code " + std::to_string(each.code));
        signIn();
        callbackLog.clear();
        for (const char* name : {"a", "b"}) {
            // Has to be armed again for each request. The wait below lets one refusal arrive
            // before the next is set up, so both are in when the dialogs are checked.
            server->refuseNext(command::addToBalance, each.code);
            addCurrency(name, "CoinsNum", 1, logCallback(name));
            waitUntil([&] { return callbackLog.ends_with(std::string(name) + "! "); });
        }
        waitSeconds(1);
        const Node* const screen = Director::In().getRunningScene();
        EXPECT_EQ(findVisible("YES") != nullptr, each.isShown);
        if (each.isShown) saveScreenshot("refusal");
        if (each.isShown) tap("YES");
        waitSeconds(1);
        EXPECT_FALSE(findVisible("YES")) << "several refusals must show only one notice";
        EXPECT_EQ(Director::In().getRunningScene() != screen, each.endsSession);
        restartGame();
    }
}

TEST_F(ClientServerTest, RefusedReloginOffersNoRetry) {
    signIn();
    const Node* const screen = Director::In().getRunningScene();
    // Hits the login that the game repeats by itself, once the request below needs a connection
    // again.
    server->refuseNext(command::logIn, result::noAccount);
    server->disconnect(player);
    waitSeconds(0.5f);
    addCurrency("gift", "CoinsNum", 1, nullptr);
    waitSeconds(6);
    EXPECT_FALSE(findVisible("NO")) << "no dialog may offer a retry";
    tap("YES");
    waitSeconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

TEST_F(ClientServerTest, WaitingPlayerCanOnlyQuit) {
    signIn();
    server->dropReplies(100);
    addCurrency("gift", "CoinsNum", 1, nullptr);
    Scene* const screen = Director::In().getRunningScene();
    const RefPtr<PopUpLayerNew> popUp = PopUpLayerNew::create("", "Another gift?");
    popUp->setButtonClickCallBackFunc([this](int) { callbackLog += "pressed"; });
    openPopUp(popUp, ZOrder::PopUps);
    waitSeconds(1);
    tap("YES");
    EXPECT_EQ(callbackLog, "") << "dialogs must not react during a request";
    waitUntil([&] { return findVisible("quitBtn"); });
    waitSeconds(1);
    saveScreenshot("waiting-server");
    tap("quitBtn");
    waitSeconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

// Even during a transition: one request belongs to the old scene, two to the new one.
TEST_F(ClientServerTest, SpinnerStaysUntilTheLastReply) {
    RequestAnim old = RequestAnim::start();
    Director::In().replaceScene(Scene::create(), Transition::Fade, 0.5f);
    step();
    RequestAnim first = RequestAnim::start(), second = RequestAnim::start();
    EXPECT_TRUE(findVisible("bgBlack"));
    // The fade takes 0.5 seconds. The check after `first` falls into it, at about 0.3, and the one
    // after `old` comes at about 0.6, when the new scene is alone. From then on only `second`
    // keeps the spinner.
    for (RequestAnim* const answered : {&first, &old}) {
        *answered = {};
        waitSeconds(0.3f);
        EXPECT_TRUE(findVisible("bgBlack"));
    }
    second = {};
    step();
    EXPECT_FALSE(findVisible("bgBlack"));
}

// The device keeps messages that the game couldn't send until the next sign-in.
class UnsentMessagesTest : public ClientServerTest {
protected:
    UnsentMessagesTest() {
        signIn();
        coins = balance("CoinsNum");
    }
    // Wins 100 coins without a server, and ends the game.
    void winOfflineAndRestart() {
        // The server stays down until the game has restarted, so the old session can't deliver the
        // messages after all. restartGame() saves them on exit, which killGame() would not do.
        server = nullptr;
        waitSeconds(0.2f);
        for (int i = 0; i < 2; ++i) {
            // Lives for one round of the loop, so each prize of 50 has its own batch. The callback
            // belongs to the batch, which is why the request passes none.
            const Batch batch("prize", logCallback("prize"));
            addCurrency("prize", "CoinsNum", 50, nullptr);
        }
        waitSeconds(1);
        restartGame();
        startServer();
    }

    int coins = 0;
};

TEST_F(UnsentMessagesTest, AreSentAtTheNextSignIn) {
    winOfflineAndRestart();
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, coins + 100);
}

TEST_F(UnsentMessagesTest, AreDroppedIfThePlayerHasUsedAnotherDevice) {
    winOfflineAndRestart();
    // Taking the saved text out of the store and putting it back later lets one store play two
    // devices. The sign-in in between finds nothing to send.
    const std::string unsent = KeyValueStore::getText(unsentKey);
    KeyValueStore::remove(unsentKey);
    signIn();  // on another device
    addCurrency("other device", "CoinsNum", 1, logCallback("other device"));
    waitUntil([this] { return callbackLog == "other device "; });
    restartGame();
    KeyValueStore::set(unsentKey, unsent);
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 1);
}

TEST_F(UnsentMessagesTest, SurviveADisconnectDuringTheSignIn) {
    winOfflineAndRestart();
    // The events are set up before signIn(), which runs the clock itself. The first reply is
    // delayed by 0.5 seconds, dropping starts at 0.3 and ends with the disconnect at 1. The saved
    // messages must outlast all of this.
    server->delayReplies(1, 0.5);
    MyTimeTools::scheduleOnce(0.3f, "drop replies", [this](float) { server->dropReplies(9); });
    MyTimeTools::scheduleOnce(1, "disconnect", [this](float) {
        server->dropReplies(0);
        server->disconnect(player);
    });
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
}

TEST_F(UnsentMessagesTest, SurviveAServerRestartDuringTheSignIn) {
    winOfflineAndRestart();
    MyTimeTools::scheduleOnce(0.06f, "restart", [this](float) { startServer(); });
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
}

// They lack the creation time of the account.
TEST_F(UnsentMessagesTest, AreSentEvenIfAnOlderBuildHasSavedThem) {
    winOfflineAndRestart();
    UnsentMessages old = UnsentMessages::load("3 bo");
    // Zero means that the creation time is unknown. This must not count as a different account,
    // unlike in the next test.
    old.since = 0;
    old.save("3 bo");
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
}

TEST_F(UnsentMessagesTest, AreDroppedForANewAccountOfTheSameName) {
    winOfflineAndRestart();
    // The server must be down while its database is removed. The login below then creates the
    // account anew.
    server = nullptr;
    Files::remove(serverFolder.path + "server.db");
    startServer();
    Player(*server).logIn("bo", Player::LoginScreen, "");
    signIn();
    // A new account starts with the balance that the fixture has recorded, so old prizes would
    // show up as 100 coins more.
    EXPECT_EQ(balance("CoinsNum"), coins);
}
