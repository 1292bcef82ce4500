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
        seconds(0.5f);
        EXPECT_NE(bool(see("WxBtn")), bool(see("FbBtn")));
        if (i == 0) picture("bind-reward");
        press(see("WxBtn") ? "WxBtn" : "FbBtn");
        seconds(1);
        if (see("clickPanel")) press("clickPanel");
        seconds(1);
        EXPECT_FALSE(see("Txt_Title"));
        EXPECT_EQ(balance("DiamondsNum"), diamonds + 100);
    }
    EXPECT_EQ(bound, 1);

    openPopUp(PopUpConfirmBindTips::create());
    seconds(0.5f);
    picture("bind");
    press(KeyBack);
    seconds(0.5f);
    EXPECT_FALSE(see("Txt_Title"));
}

TEST_F(Dormant, RatingIsRewardedOnce) {
    EXPECT_FALSE(RatePrompt::showRate());
    OnlineParamCenter::getInstance()->initParams(Json::parse(R"({"rateSwitch":"normal","showRateMatchWinCnt":1})"));
    const int coins = balance("CoinsNum");
    EXPECT_TRUE(RatePrompt::showRate());
    seconds(0.5f);
    picture("rate");
    press("YES");
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
    EXPECT_FALSE(RatePrompt::showRate());
    RatePrompt::rateCallBack(2);
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
}

TEST_F(Dormant, TrackingAndPushDialogsAreAnsweredOnce) {
    for (const bool second : {false, true}) {
        int closed = 0;
        openPopUp(ATTTipLayer::create())->Show(second, [&] { ++closed; });
        seconds(0.5f);
        EXPECT_EQ(text("TextTip").find('\n') != std::string::npos, second);
        picture(second ? "tracking-2" : "tracking-1");
        press("ButtonYes");
        EXPECT_EQ(closed, 0);
        second ? press(KeyBack) : press("ButtonNo");
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(see("TextTip"));
    }
    PushNotificationTool::popOutTipsOfPushNotification(Director::In().getRunningScene());
    seconds(0.5f);
    picture("push");
    press(KeyBack);
    EXPECT_EQ(KeyValueStore::getInt("CountOfPopOutPush"), 1);
}
