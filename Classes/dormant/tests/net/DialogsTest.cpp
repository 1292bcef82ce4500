/*
 * Opens dialogs in a signed-in client, presses their buttons or the back key and checks the
 * effect: a changed balance, a closed window, a callback or a stored counter. Rewards are measured
 * against a balance taken before the first dialog, so a second round that pays again is noticed.
 * The waits between the steps give dialogs and answers time to arrive before the checks.
 */
#include "NetSystem/store/OnlineParamCenter.h"
#include "dormant/dialogs/ATTTipLayer.h"
#include "dormant/dialogs/BindPopUps.h"
#include "dormant/dialogs/PushNotificationTool.h"
#include "dormant/dialogs/RatePrompt.h"
#include "dormant/tests/net/Dormant.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"

TEST_F(Dormant, BindingAnAccountIsRewardedOnce) {
    int bound = 0;
    Events::In().listen("BindThirdPartyAccount", [&](void*) { ++bound; });
    const int diamonds = balance("DiamondsNum");
    for (int i = 0; i < 2; ++i) {
        openPopUp(PopUpConfirmGetBindRewards::create());
        waitSeconds(0.5f);
        // Exactly one of the two buttons may be visible, so the press below can take whichever is
        // there.
        EXPECT_NE(bool(findVisible("WxBtn")), bool(findVisible("FbBtn")));
        if (i == 0) saveScreenshot("bind-reward");
        press(findVisible("WxBtn") ? "WxBtn" : "FbBtn");
        waitSeconds(1);
        if (findVisible("clickPanel")) press("clickPanel");
        waitSeconds(1);
        EXPECT_FALSE(findVisible("Txt_Title"));
        // The start value is from before the loop: both rounds must end at +100, not +200.
        EXPECT_EQ(balance("DiamondsNum"), diamonds + 100);
    }
    EXPECT_EQ(bound, 1);
}

TEST_F(Dormant, BackKeyClosesTheOfferToBindAnAccount) {
    openPopUp(PopUpConfirmBindTips::create());
    waitSeconds(0.5f);
    saveScreenshot("bind");
    pressKey(KeyBack);
    waitSeconds(0.5f);
    EXPECT_FALSE(findVisible("Txt_Title"));
}

TEST_F(Dormant, RatingIsRewardedOnce) {
    // Without online parameters there is no question yet.
    EXPECT_FALSE(RatePrompt::showRate());
    OnlineParamCenter::getInstance()->initParams(Json::parse(R"({"rateSwitch":"normal","showRateMatchWinCnt":1})"));
    const int coins = balance("CoinsNum");
    EXPECT_TRUE(RatePrompt::showRate());
    waitSeconds(0.5f);
    saveScreenshot("rate");
    press("YES");
    waitSeconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
    EXPECT_FALSE(RatePrompt::showRate());
    // Calls the callback directly, past showRate(), and must still not pay another 500 coins.
    RatePrompt::rateCallBack(2);
    waitSeconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
}

TEST_F(Dormant, TrackingTipCallsBackWhenClosed) {
    for (const bool second : {false, true}) {
        int closed = 0;
        openPopUp(ATTTipLayer::create())->Show(second, [&] { ++closed; });
        waitSeconds(0.5f);
        EXPECT_EQ(text("TextTip").find('\n') != std::string::npos, second);
        saveScreenshot(second ? "tracking-2" : "tracking-1");
        press("ButtonYes");
        // ButtonYes leaves the tip open. The callback belongs to closing, by the back key or by
        // ButtonNo.
        EXPECT_EQ(closed, 0);
        second ? pressKey(KeyBack) : press("ButtonNo");
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(findVisible("TextTip"));
    }
}

TEST_F(Dormant, QuestionsAboutNotificationsAreCounted) {
    PushNotificationTool::popOutTipsOfPushNotification(Director::In().getRunningScene());
    waitSeconds(0.5f);
    saveScreenshot("push");
    pressKey(KeyBack);
    EXPECT_EQ(KeyValueStore::getInt("CountOfPopOutPush"), 1);
}
