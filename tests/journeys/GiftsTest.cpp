// The gifts that the menu offers a returning player.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/host/Host.h"
#include "engine/ui/Button.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"
#include "match/GameLayer.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/BaseNode.h"

namespace {

// Plays a returning player who collects sign-in, offline, wheel and skin gifts, and checks that a
// gift is paid once even if the button is tapped twice or a reply is lost. A test enters the game,
// changes the server's profile and the stored values, and enters again so that the game starts
// from them. Moving `now` forward stands for the passing of days. Balances and stored counters are
// then compared with the values set before.
class Gifts : public WholeGame {
protected:
    Gifts() { suppressesPopUps = false; }
    // Double-taps the button while the server's reply gets lost, and saves a screenshot of the reward.
    void claim(const char* button, const char* screenshot) {
        // Just one reply is lost, so the claim has to recover from it and still show the reward.
        server->dropReplies(1);
        tap(button);
        // The first tap may already have removed the button, in which case there is nothing left
        // to tap.
        tapIfVisible(button);
        // Waits up to 30 seconds instead of the usual 10, as the lost reply delays the reward.
        waitFor("ClickToContinue", 30);
        saveScreenshot(screenshot);
        tap("clickPanel");
        waitSeconds(1);
    }
    // Enters the game without coins. The menu opens the skin event by itself.
    void openSkinEvent() {
        enterGame();
        server->setProfile(player, R"({"CoinsNum":0})");
        setStored({{key::gamesPlayed, 2}, {key::unlockedLeague, 1}, {key::signInGiftsTaken, 4}});
        reenterGame();
        waitFor("BtnPk");
        waitSeconds(1);
    }
    // Enters the game with 200 diamonds, and opens the screen of the lucky wheels.
    void openWheels() {
        // Undoes the constructor's choice before the game starts, so that gifts don't cover the
        // menu button tapped below.
        suppressesPopUps = true;
        enterGame();
        server->setProfile(player, R"({"CoinsNum":0,"DiamondsNum":200})");
        setStored({{key::gamesPlayed, 7}});
        reenterGame();
        waitSeconds(1);
        saveScreenshot("wheel-menu");
        tap("LotteryButton");
        waitSeconds(1);
    }
};

}  // namespace

TEST_F(Gifts, DailyAndOfflineGiftsOpenInTurn) {
    enterGame();
    server->setProfile(player, R"({"CoinsNum":0,"DiamondsNum":0})");
    // Sets the offline start 9 * 3600 = 32400 seconds back, so that an offline gift has built up
    // by the next entry.
    setStored({{key::gamesPlayed, 7}, {key::signInGiftsTaken, 4}, {key::offlineStart, int(now) - 9 * 3600}});
    reenterGame();

    waitFor("getBtn");
    waitSeconds(1);
    saveScreenshot("signin");
    // The sign-in gift can't be closed, just claimed.
    EXPECT_FALSE(findVisible("CloseBtn"));
    claim("getBtn", "signin-taken");
    EXPECT_EQ(balance("DiamondsNum"), 20);
    EXPECT_EQ(stored(key::signInGiftsTaken), 5);

    waitFor("RecBtn");
    saveScreenshot("offline");
    tap("QuickRecBtn");
    waitSeconds(1);
    saveScreenshot("offline-quick");
    // Two screens have a button of this name, and a search from the scene's root could return the
    // one below. The search therefore starts at the node of the upper screen and taps by position.
    tap(middleOf(*BaseNode::find<Node>(findVisible("2023OfflineByAd"), "QuickRecBtn")));
    waitFor("ClickToContinue", 30);
    tap("clickPanel");
    waitSeconds(1);
    EXPECT_EQ(stored(key::quickOfflineCount), 1);
    claim("RecBtn", "offline-taken");
    // Read after the claim, as the amount isn't fixed. The next entry must leave it unchanged,
    // because no time has passed.
    const int coins = balance("CoinsNum");
    EXPECT_GT(coins, 0);
    EXPECT_FALSE(findVisible("RecBtn"));

    reenterGame();
    waitSeconds(2);
    saveScreenshot("gifts-menu");
    EXPECT_FALSE(findVisible("CloseBtn"));
    EXPECT_EQ(balance("CoinsNum"), coins);

    // A day later both gifts are due again: the sign-in counter goes from 5 to 6, and the offline
    // gift shows up after it.
    now += 24 * 3600;
    reenterGame();
    waitFor("getBtn");
    waitSeconds(1);
    pressKey(KeyBack);  // claims the gift, as the only button does
    waitFor("ClickToContinue");
    saveScreenshot("signin-chest");
    pressKey(KeyBack);
    waitSeconds(1);
    EXPECT_EQ(stored(key::signInGiftsTaken), 6);
    EXPECT_TRUE(findVisible("RecBtn"));
}

TEST_F(Gifts, RacketWheelIsPaidOnce) {
    openWheels();
    saveScreenshot("wheel-rackets");
    server->dropReplies(1);
    tap("BuyBtnR");
    tapIfVisible("BuyBtnR");
    pressKey(KeyBack);  // doesn't close the screen
    waitFor("ClickToContinue", 30);
    saveScreenshot("wheel-won");
    // The balance falls by 120, from 200 to 80, despite two taps and a lost reply.
    EXPECT_EQ(balance("DiamondsNum"), 80);
}

TEST_F(Gifts, LuckyWheelCountsFreeAndVideoSpins) {
    openWheels();
    tap("LuckyBtn");
    tap("ButtonPool");
    waitSeconds(1);
    saveScreenshot("wheel-pools");
    pressKey(KeyBack);
    waitSeconds(1);
    saveScreenshot("wheel-prizes");
    tap("FreeBuyBtn");
    // Short enough to picture the wheel before the reward covers it.
    waitSeconds(2.9f);
    saveScreenshot("wheel-stopped");
    waitFor("ClickToContinue", 20);
    saveScreenshot("wheel-prize");
    tap("clickPanel");
    waitSeconds(1);
    EXPECT_EQ(stored(key::turntableFreeSpinsUsed), 1);
    for (const bool isReady : {false, true}) {  // disabled until the next video is loaded
        host::call("setVideoReady", isReady);
        waitSeconds(1.1f);
        // The cast to a reference throws if the node isn't a button, which fails the test.
        EXPECT_EQ(dynamic_cast<ui::Button&>(*findVisible("AdBtn")).isEnabled(), isReady);
    }
    tap("AdBtn");
    waitFor("ClickToContinue", 30);
    EXPECT_EQ(stored(key::turntableVideoSpinsUsed), 1);
}

TEST_F(Gifts, SkinTrialIsRewarded) {
    openSkinEvent();
    saveScreenshot("event");
    tap("ZYPKBtn");
    saveScreenshot("event-second");
    tap("QPGiftBtn");
    saveScreenshot("event-racket");
    tap("SJPKBtn");
    tap("BtnPk");
    waitFor("btnPanel", 30);
    waitSeconds(3);
    saveScreenshot("event-match");
    // Ends the match directly instead of playing it out. This relies on the GameLayer being the
    // first child of the scene; otherwise the cast throws.
    dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()).delayShowGameOver(false, false);
    waitFor("getBtn");
    waitSeconds(1);
    tap("getBtn");
    waitFor("LuckyBtn", 20);  // opens after the first match of the day
    pressKey(KeyBack);
    waitSeconds(1);
    saveScreenshot("event-menu");
    // Read after the match, so that its earnings don't count towards the 1000 coins of the event.
    const int coins = balance("CoinsNum");
    tap("SkinGiftNode");
    waitSeconds(1);
    saveScreenshot("event-won");
    tap("btn");
    tapIfVisible("btn");
    waitFor("ClickToContinue");
    tap("clickPanel");
    waitSeconds(1);
    saveScreenshot("event-taken");
    EXPECT_EQ(balance("CoinsNum"), coins + 1000);
}

TEST_F(Gifts, RacketTrialStartsATraining) {
    openSkinEvent();
    tap("QPGiftBtn");
    waitSeconds(1);
    tap("TrialBtn");
    waitFor("btnPanel", 20);
    waitSeconds(3);
    saveScreenshot("event-training");
}

TEST_F(Gifts, WheelPrizesAreEquallyLikely) {
    enterGame();
    constexpr int draws = 10000, slots = 10;
    std::array<int, slots> rackets{}, prizes{};
    for (int i = 0; i < draws; ++i) {
        // The index is checked by at(). A draw outside 0 to 9 throws, and so does a negative one,
        // which turns into a huge size_t.
        ++rackets.at(size_t(LotteryTurntable2023DataSingleton::lotteryByRacket()));
        ++prizes.at(size_t(LotteryTurntable2023DataSingleton::lotteryByPool(1)));
    }
    for (const auto& counts : {rackets, prizes}) {
        // The expected count is 10000 / 10 = 1000, and the deviation is the root of 10000 * 0.1 *
        // 0.9, which is 30. Five times that is 150.
        for (const int count : counts) EXPECT_NEAR(count, draws / slots, 150);  // five standard deviations
    }
}
