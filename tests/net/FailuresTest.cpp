/*
 * Checks that requests survive trouble on the line, that each takes effect once, and that the
 * player is bothered only where needed. A test signs in, makes the server misbehave, sends
 * requests and plays on until the log in `heard` or a visible button shows the result. Times are
 * taken from `now`, the clock of the test, and not from real time. The last test follows requests
 * that couldn't be sent through several restarts of the game and the server.
 */
#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/UnsentMessages.h"
#include "core/MyTimeTools.h"
#include "engine/loop/Director.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "tests/net/Online.h"
#include "tests/server/Player.h"
#include "ui/dialogs/PopUpLayerNew.h"

using namespace NetModelSpace;

TEST_F(Online, WhatIsNotAnsweredIsSentAgainAndHappensOnce) {
    const struct {
        const char* name;
        std::function<void()> breakIt;
        // With three dropped answers, the two original ones and that of a repetition are lost. One
        // repetition is then not enough, which is why this case takes at least 9 seconds instead
        // of 4.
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
        heard.clear();
        const double start = now;
        each.breakIt();
        add("first", "CoinsNum", 1, note("first"));
        add("second", "CoinsNum", 10, note("second"));
        playUntil([&] { return heard == "first second " || heard == "second first "; }, "YES");
        EXPECT_GE(now - start, each.atLeast);
        EXPECT_LE(now - start, each.atMost);
        // Moves the expected total on by 11 per case: after the second one, it is 22 above the
        // start. A request that was executed twice would break this.
        EXPECT_EQ(balance("CoinsNum"), coins += 11);
        seconds(0.5f);
    }
}

// Any number of requests share one reconnect, without a question to the player.
TEST_F(Online, ALostConnectionComesBackWithoutAWord) {
    signIn();
    server->hangUp(player);
    // Lets time pass on the broken connection, so that the requests start without one instead of
    // losing it on the way.
    seconds(0.5f);
    for (const char* name : {"a", "b", "c"}) add(name, "CoinsNum", 1, note(name));
    const double start = now;
    // A dialog ends the wait as well, so the test fails at the check for it and not by running out
    // of time.
    playUntil([&] { return heard == "a b c " || see("YES"); });
    EXPECT_FALSE(see("YES"));
    EXPECT_LT(now - start, 1);
}

// Answers that take longer than the game's timeout, to several pending requests.
TEST_F(Online, ASlowLineIsNotTakenForADeadOne) {
    signIn();
    server->delayReplies(100, 7);
    const double start = now;
    for (const char* name : {"a", "b", "c", "d"}) {
        add(name, "CoinsNum", 1, note(name));
        seconds(1);
    }
    playUntil([&] { return heard == "a b c d " || see("YES"); });
    EXPECT_FALSE(see("YES"));
    // Requests start at 0, 1, 2 and 3 seconds, and each answer takes 7. The last one is due at 10,
    // which leaves one second to spare.
    EXPECT_LT(now - start, 11);
}

// Otherwise the first device would overwrite newer data of the second one.
TEST_F(Online, WhoeverPlaysElsewhereHasToSignInAgain) {
    for (const bool isAsleep : {false, true}) {
        SCOPED_TRACE(isAsleep ? "the first device doesn't hear of it" : "the first device is told");
        signIn();
        // Without a connection, the first device can't be told about the tablet. It has to find
        // out when its own requests bring it back.
        if (isAsleep) server->hangUp(player);
        seconds(0.5f);
        Player tablet(*server);
        tablet.logIn("bo", 0, "tablet");
        seconds(0.5f);
        EXPECT_FALSE(see("YES")) << "he is not here";
        for (const char* name : {"a", "b"}) add(name, "CoinsNum", 1, note(name));
        seconds(7);
        EXPECT_TRUE(see("YES"));
        // The requests of the first device must not throw the tablet out in turn.
        EXPECT_TRUE(tablet.isConnected());
        EXPECT_EQ(heard, "");
        restartGame();
    }
}

TEST_F(Online, WhatWaitsForNobodyIsGivenUpWithANotice) {
    signIn();
    server->dropReplies(1);
    SocketSendMsgUtils_abstract::ask<std::string>("203", "name", std::string(R"({"googleUserName":"Bo"})"),
                                                  [this](bool, const std::string&) { heard += "answered"; },
                                                  {.style = EN_EXECUTE_STYLE::Once, .withMsgId = false});
    seconds(4);
    EXPECT_FALSE(see("YES"));
    waitFor("YES");
    EXPECT_EQ(heard, "");
}

TEST_F(Online, RefusalsTellThePlayerOnce) {
    // `isShown` stands for a notice, `leaves` for a change of scene once the notice is confirmed.
    // In this table, no code leaves without a notice.
    const struct {
        int code;
        bool isShown, leaves;
    } cases[] = {{100, false, false}, {305, false, false}, {402, true, false},
                 {99, true, false},   {204, true, true},   {-3, true, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        signIn();
        heard.clear();
        for (const char* name : {"a", "b"}) {
            server->refuseNext("206", each.code);
            add(name, "CoinsNum", 1, note(name));
            // Waits for the failure of this request before the next is refused, so that two
            // separate refusals have arrived when the notice is counted.
            playUntil([&] { return heard.ends_with(std::string(name) + "! "); });
        }
        seconds(1);
        const Node* const screen = Director::In().getRunningScene();
        EXPECT_EQ(see("YES") != nullptr, each.isShown);
        if (each.isShown) picture("refusal");
        if (each.isShown) tap("YES");
        seconds(1);
        EXPECT_FALSE(see("YES")) << "a second notice";
        EXPECT_EQ(Director::In().getRunningScene() != screen, each.leaves);
        restartGame();
    }
}

TEST_F(Online, WhomTheServerNoLongerKnowsIsNotAskedToTryAgain) {
    signIn();
    const Node* const screen = Director::In().getRunningScene();
    server->refuseNext("201", 104);
    server->hangUp(player);
    seconds(0.5f);
    add("gift", "CoinsNum", 1, nullptr);
    seconds(6);
    EXPECT_FALSE(see("NO")) << "a question over the notice";
    tap("YES");
    seconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

TEST_F(Online, WhoeverWaitsCanOnlyLeave) {
    signIn();
    // Far more than the test can use up, so the request stays unanswered until the player quits.
    server->dropReplies(100);
    add("gift", "CoinsNum", 1, nullptr);
    Scene* const screen = Director::In().getRunningScene();
    const RefPtr<PopUpLayerNew> popUp = PopUpLayerNew::create("", "Another gift?");
    popUp->setButtonClickCallBackFunc([this](int) { heard += "pressed"; });
    openPopUp(popUp, ZOrder::PopUps);
    seconds(1);
    tap("YES");
    EXPECT_EQ(heard, "") << "a second press before the answer to the first";
    playUntil([&] { return see("quitBtn"); });
    seconds(1);
    picture("waiting-server");
    tap("quitBtn");
    seconds(1);
    EXPECT_NE(Director::In().getRunningScene(), screen);
}

// Also when other requests start in a new scene, while the old one still fades out.
TEST_F(Online, TheWaitingSignStaysAsLongAsAnybodyWaits) {
    RequestAnim old = RequestAnim::start();
    Director::In().replaceScene(Scene::create(), Transition::Fade, 0.5f);
    step();
    RequestAnim first = RequestAnim::start(), second = RequestAnim::start();
    EXPECT_TRUE(see("bgBlack"));
    // `first` ends during the fade of 0.5 seconds, `old` after it, at about 0.6. The sign must
    // survive both, as `second` still waits.
    for (RequestAnim* const answered : {&first, &old}) {
        *answered = {};
        seconds(0.3f);
        EXPECT_TRUE(see("bgBlack"));
    }
    second = {};
    step();
    EXPECT_FALSE(see("bgBlack"));
}

// What can't be sent is kept on the device for the next sign-in, but dropped if the player has played elsewhere since.
TEST_F(Online, WhatCouldNotBeSentGoesOutWithTheNextSignIn) {
    signIn();
    const int coins = balance("CoinsNum");
    // Wins two prizes of 50 without a server and restarts the game, which saves the requests on
    // exit. The server comes back only afterwards, so that nothing is delivered before the next
    // sign-in.
    const auto winAndLeave = [this] {
        server = nullptr;
        seconds(0.2f);
        for (int i = 0; i < 2; ++i) {
            const Batch batch("prize", note("prize"));
            add("prize", "CoinsNum", 50, nullptr);
        }
        seconds(1);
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
    add("there", "CoinsNum", 1, note("there"));
    playUntil([this] { return heard == "there "; });
    restartGame();
    KeyValueStore::set(unsentKey, kept);
    signIn();
    // The balance runs on through the whole test: 100 from the first part and 1 from the other
    // device. The 100 coins won before that are dropped, or it would be 201.
    EXPECT_EQ(balance("CoinsNum"), coins + 101);

    // That takes two sign-ins, and the connection breaks between them.
    winAndLeave();
    // Both events are scheduled first, because signIn() itself moves the clock. Answers are
    // dropped from 0.3 seconds on, until the connection breaks at 1.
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
    // Without a creation time, the messages can't be matched to an account, but they must go out
    // all the same.
    old.since = 0;
    old.keep("3 bo");
    signIn();
    EXPECT_EQ(balance("CoinsNum"), coins + 401);

    // On another server, an account of the same name doesn't get it.
    winAndLeave();
    // Stops the server before its database is deleted, so that the next start knows no accounts.
    server = nullptr;
    Files::remove(serverFolder.path + "server.db");
    startServer();
    Player(*server).logIn("bo", 0, "");
    signIn();
    // Back to the balance of a new account: the 401 coins are gone with the database, and the last
    // 100 must not arrive.
    EXPECT_EQ(balance("CoinsNum"), coins);
}
