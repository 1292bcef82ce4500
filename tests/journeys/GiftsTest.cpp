// The gifts that the menu offers a returning player.

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/host/Host.h"
#include "engine/ui/Button.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"
#include "match/GameLayer.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/BaseNode.h"

namespace {

class Gifts : public WholeGame {
protected:
    Gifts() { isLeftAlone = false; }
    // Double-taps the button while the server's answer gets lost, and takes a picture of the reward.
    void take(const char* button, const char* name) {
        server->dropReplies(1);
        tap(button);
        tapIfThere(button);
        waitFor("ClickToContinue", 30);
        picture(name);
        tap("clickPanel");
        seconds(1);
    }
};

}  // namespace

TEST_F(Gifts, WaitOneAfterTheOther) {
    enterGame();
    server->setProfile(player, R"({"CoinsNum":0,"DiamondsNum":0})");
    const std::string start = std::to_string(int(now) - 9 * 3600);
    server->setValues(player, R"({"totalGameV3X":7,"SignDay_5":4,"offlineTime":)" + start + "}");
    enterAgain();

    waitFor("getBtn");
    seconds(1);
    picture("signin");
    EXPECT_FALSE(see("CloseBtn"));
    take("getBtn", "signin-taken");
    EXPECT_EQ(balance("DiamondsNum"), 20);
    EXPECT_EQ(stored(key::signInDays), 5);

    waitFor("RecBtn");
    picture("offline");
    tap("QuickRecBtn");
    seconds(1);
    picture("offline-quick");
    tap(middleOf(*BaseNode::find<Node>(see("2023OfflineByAd"), "QuickRecBtn")));
    waitFor("ClickToContinue", 30);
    tap("clickPanel");
    seconds(1);
    EXPECT_EQ(stored(key::quickOfflineCount), 1);
    take("RecBtn", "offline-taken");
    const int coins = balance("CoinsNum");
    EXPECT_GT(coins, 0);
    EXPECT_FALSE(see("RecBtn"));

    enterAgain();
    seconds(2);
    picture("gifts-menu");
    EXPECT_FALSE(see("CloseBtn"));
    EXPECT_EQ(balance("CoinsNum"), coins);

    now += 24 * 3600;
    enterAgain();
    waitFor("getBtn");
    seconds(1);
    press(KeyBack);  // does the same as the only button
    waitFor("ClickToContinue");
    picture("signin-chest");
    press(KeyBack);
    seconds(1);
    EXPECT_EQ(stored(key::signInDays), 6);
    EXPECT_TRUE(see("RecBtn"));
}

TEST_F(Gifts, TheWheelStopsAtWhatWasWon) {
    isLeftAlone = true;
    enterGame();
    server->setProfile(player, R"({"CoinsNum":0,"DiamondsNum":200})");
    server->setValues(player, R"({"totalGameV3X":7})");
    enterAgain();
    seconds(1);
    picture("wheel-menu");
    tap("LotteryButton");
    seconds(1);
    picture("wheel-rackets");
    server->dropReplies(1);
    tap("BuyBtnR");
    tapIfThere("BuyBtnR");
    press(KeyBack);  // doesn't close it
    waitFor("ClickToContinue", 30);
    picture("wheel-won");
    EXPECT_EQ(balance("DiamondsNum"), 80);
    tap("clickPanel");
    seconds(1);

    tap("LuckyBtn");
    tap("ButtonPool");
    seconds(1);
    picture("wheel-pools");
    press(KeyBack);
    seconds(1);
    picture("wheel-prizes");
    tap("FreeBuyBtn");
    seconds(2.9f);
    picture("wheel-stopped");
    waitFor("ClickToContinue", 20);
    picture("wheel-prize");
    tap("clickPanel");
    seconds(1);
    EXPECT_EQ(stored(key::turntableFreeSpins), 1);
    for (const bool isReady : {false, true}) {  // the next video takes a while
        host::call("setVideoReady", isReady);
        seconds(1.1f);
        EXPECT_EQ(dynamic_cast<ui::Button&>(*see("AdBtn")).isEnabled(), isReady);
    }
    tap("AdBtn");
    waitFor("ClickToContinue", 30);
    EXPECT_EQ(stored(key::turntableVideos), 1);
}

TEST_F(Gifts, ASuitIsTriedAndRewarded) {
    enterGame();
    server->setProfile(player, R"({"CoinsNum":0})");
    server->setValues(player, R"({"totalGameV3X":2,"LeagueTrophyUNLOCK":1,"SignDay_5":4})");
    enterAgain();
    waitFor("BtnPk");
    seconds(1);
    picture("event");
    tap("ZYPKBtn");
    picture("event-second");
    tap("QPGiftBtn");
    picture("event-racket");
    tap("SJPKBtn");
    tap("BtnPk");
    waitFor("btnPanel", 30);
    seconds(3);
    picture("event-match");
    dynamic_cast<GameLayer&>(*Director::In().getRunningScene()->getChildren().front()).delayShowGameOver(false, false);
    waitFor("getBtn");
    seconds(1);
    tap("getBtn");
    waitFor("LuckyBtn", 20);  // comes after the first match of the day
    press(KeyBack);
    seconds(1);
    picture("event-menu");
    const int coins = balance("CoinsNum");
    tap("SkinGiftNode");
    seconds(1);
    picture("event-won");
    tap("btn");
    tapIfThere("btn");
    waitFor("ClickToContinue");
    tap("clickPanel");
    seconds(1);
    picture("event-taken");
    EXPECT_EQ(balance("CoinsNum"), coins + 1000);

    tap("QPGiftBtn");
    tap("TrialBtn");
    waitFor("btnPanel", 20);
    seconds(3);
    picture("event-training");
}

TEST_F(Gifts, TheWheelsAreFair) {
    enterGame();
    constexpr int draws = 10000, slots = 10;
    std::array<int, slots> rackets{}, prizes{};
    for (int i = 0; i < draws; ++i) {
        ++rackets.at(size_t(LotteryTurntable2023DataSingleton::lotteryByRacket()));
        ++prizes.at(size_t(LotteryTurntable2023DataSingleton::lotteryByPool(1)));
    }
    for (const auto& counts : {rackets, prizes}) {
        for (const int count : counts) EXPECT_NEAR(count, draws / slots, 150);  // five standard deviations
    }
}
