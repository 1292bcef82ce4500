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

TEST_F(ClientServerTest, UnansweredRequestIsResentAndExecutedOnce) {
    const struct {
        const char* name;
        std::function<void()> breakIt;
        float atLeast, atMost;
    } cases[] = {
        {"nothing breaks", [] {}, 0, 0.5f},
        {"an answer gets lost", [&] { server->dropReplies(1); }, 4, 7},
        {"both answers get lost", [&] { server->dropReplies(2); }, 4, 13},
        {"the connection is dead", [&] { server->dropReplies(3); }, 9, 13},
        {"the server hangs up", [&] { server->hangUp(player); }, 0, 7},
        {"the server starts anew", [&] { startServer(); }, 0, 7},
    };
    signIn();
    int coins = balance("CoinsNum");
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        callbackLog.clear();
        const double start = now;
        each.breakIt();
        addCurrency("first", "CoinsNum", 1, logCallback("first"));
        addCurrency("second", "CoinsNum", 10, logCallback("second"));
        waitUntil([&] { return callbackLog == "first second " || callbackLog == "second first "; }, "YES");
        EXPECT_GE(now - start, each.atLeast);
        EXPECT_LE(now - start, each.atMost);
        EXPECT_EQ(balance("CoinsNum"), coins += 11);
        waitSeconds(0.5f);
    }
}

// Any number of requests share one reconnect, without a question to the player.
TEST_F(ClientServerTest, LostConnectionIsRestoredSilently) {
    signIn();
    server->hangUp(player);
    waitSeconds(0.5f);
    for (const char* name : {"a", "b", "c"}) addCurrency(name, "CoinsNum", 1, logCallback(name));
    const double start = now;
    waitUntil([&] { return callbackLog == "a b c " || findVisible("YES"); });
    EXPECT_FALSE(findVisible("YES"));
    EXPECT_LT(now - start, 1);
}

// Answers that take longer than the game's timeout, to several pending requests.
TEST_F(ClientServerTest, SlowRepliesAreNoConnectionLoss) {
    signIn();
    server->delayReplies(100, 7);
    const double start = now;
    for (const char* name : {"a", "b", "c", "d"}) {
        addCurrency(name, "CoinsNum", 1, logCallback(name));
        waitSeconds(1);
    }
    waitUntil([&] { return callbackLog == "a b c d " || findVisible("YES"); });
    EXPECT_FALSE(findVisible("YES"));
    EXPECT_LT(now - start, 11);
}

// Otherwise the first device would overwrite newer data of the second one.
TEST_F(ClientServerTest, SignInOnAnotherDeviceEndsTheSession) {
    for (const bool isAsleep : {false, true}) {
        SCOPED_TRACE(isAsleep ? "the first device doesn't hear of it" : "the first device is told");
        signIn();
        if (isAsleep) server->hangUp(player);
        waitSeconds(0.5f);
        Player tablet(*server);
        tablet.logIn("bo", 0, "tablet");
        waitSeconds(0.5f);
        EXPECT_FALSE(findVisible("YES")) << "he is not here";
        for (const char* name : {"a", "b"}) addCurrency(name, "CoinsNum", 1, logCallback(name));
        waitSeconds(7);
        EXPECT_TRUE(findVisible("YES"));
        EXPECT_TRUE(tablet.isConnected());
        EXPECT_EQ(callbackLog, "");
        restartGame();
    }
}

TEST_F(ClientServerTest, UnnumberedRequestIsDroppedWithANotice) {
    signIn();
    server->dropReplies(1);
    SocketSendMsgUtils_abstract::ask<std::string>("203", "name", std::string(R"({"googleUserName":"Bo"})"),
                                                  [this](bool, const std::string&) { callbackLog += "answered"; },
                                                  {.style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
    waitSeconds(4);
    EXPECT_FALSE(findVisible("YES"));
    waitFor("YES");
    EXPECT_EQ(callbackLog, "");
}

TEST_F(ClientServerTest, RefusalsShowOneNotice) {
    const struct {
        int code;
        bool isShown, leaves;
    } cases[] = {{100, false, false}, {305, false, false}, {402, true, false},
                 {99, true, false},   {204, true, true},   {-3, true, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        signIn();
        callbackLog.clear();
        for (const char* name : {"a", "b"}) {
            server->refuseNext("206", each.code);
            addCurrency(name, "CoinsNum", 1, logCallback(name));
            waitUntil([&] { return callbackLog.ends_with(std::string(name) + "! "); });
        }
        waitSeconds(1);
        const Node* const screen = Director::In().getRunningScene();
        EXPECT_EQ(findVisible("YES") != nullptr, each.isShown);
        if (each.isShown) saveScreenshot("refusal");
        if (each.isShown) tap("YES");
        waitSeconds(1);
        EXPECT_FALSE(findVisible("YES")) << "a second notice";
        EXPECT_EQ(Director::In().getRunningScene() != screen, each.leaves);
        restartGame();
    }
}

TEST_F(ClientServerTest, UnknownAccountIsOfferedNoRetry) {
    signIn();
    const Node* const screen = Director::In().getRunningScene();
    server->refuseNext("201", 104);
    server->hangUp(player);
    waitSeconds(0.5f);
    addCurrency("gift", "CoinsNum", 1, nullptr);
    waitSeconds(6);
    EXPECT_FALSE(findVisible("NO")) << "a question over the notice";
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
    EXPECT_EQ(callbackLog, "") << "a second press before the answer to the first";
    waitUntil([&] { return findVisible("quitBtn"); });
    waitSeconds(1);
    saveScreenshot("waiting-server");
    tap("quitBtn");
    waitSeconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

// Also when other requests start in a new scene, while the old one still fades out.
TEST_F(ClientServerTest, SpinnerStaysUntilTheLastReply) {
    RequestAnim old = RequestAnim::start();
    Director::In().replaceScene(Scene::create(), Transition::Fade, 0.5f);
    step();
    RequestAnim first = RequestAnim::start(), second = RequestAnim::start();
    EXPECT_TRUE(findVisible("bgBlack"));
    for (RequestAnim* const answered : {&first, &old}) {
        *answered = {};
        waitSeconds(0.3f);
        EXPECT_TRUE(findVisible("bgBlack"));
    }
    second = {};
    step();
    EXPECT_FALSE(findVisible("bgBlack"));
}

// What can't be sent is kept on the device for the next sign-in, but dropped if the player has played elsewhere since.
TEST_F(ClientServerTest, UnsentMessagesAreSentAtTheNextSignIn) {
    signIn();
    const int coins = balance("CoinsNum");
    const auto winAndLeave = [this] {
        server = nullptr;
        waitSeconds(0.2f);
        for (int i = 0; i < 2; ++i) {
            const Batch batch("prize", logCallback("prize"));
            addCurrency("prize", "CoinsNum", 50, nullptr);
        }
        waitSeconds(1);
        restartGame();
        startServer();
    };
    winAndLeave();
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, coins + 100);

    winAndLeave();
    const std::string kept = KeyValueStore::getText(unsentKey);
    KeyValueStore::remove(unsentKey);
    signIn();  // on another device
    addCurrency("there", "CoinsNum", 1, logCallback("there"));
    waitUntil([this] { return callbackLog == "there "; });
    restartGame();
    KeyValueStore::set(unsentKey, kept);
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 101);

    // That takes two sign-ins, and the connection breaks between them.
    winAndLeave();
    server->delayReplies(1, 0.5);
    MyTimeTools::scheduleOnce(0.3f, "deaf", [this](float) { server->dropReplies(9); });
    MyTimeTools::scheduleOnce(1, "gone", [this](float) {
        server->dropReplies(0);
        server->hangUp(player);
    });
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 201);

    // The server restarts during the sign-in.
    winAndLeave();
    MyTimeTools::scheduleOnce(0.06f, "gone", [this](float) { startServer(); });
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 301);

    // Kept by an older build, which didn't store the creation time of the account.
    winAndLeave();
    UnsentMessages old = UnsentMessages::of("3 bo");
    old.since = 0;
    old.keep("3 bo");
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 401);

    // On another server, an account of the same name doesn't get it.
    winAndLeave();
    server = nullptr;
    Files::remove(serverFolder.path + "server.db");
    startServer();
    Player(*server).logIn("bo", 0, "");
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins);
}
