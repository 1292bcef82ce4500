// The pop-ups that show what the player has received, or can't afford.

#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/Files.h"
#include "simulation/Global.h"
#include "tests/journeys/WidgetTest.h"

namespace {

class RewardPopUps : public WidgetTest {
protected:
    // The player data is set up with the database already open; keep this order.
    RewardPopUps() {
        GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
        Global::In().initPlayerData();
    }
    using Factory = ResourceItemDataFactory;
    static ResourceDisplayManager& rewards() { return *ResourceDisplayManager::getInstance(); }
};

}  // namespace

TEST_F(RewardPopUps, SimultaneousRewardsShareAPopUp) {
    // Each callback appends its own word, so the string records which ones ran, how often and in
    // what order.
    std::string closed;
    rewards().setUIClosedCallBack([&] { closed += "ui "; });
    rewards().addRewardsToShow_delayTime(Factory::createModel_coins(1500), [&] { closed += "coins "; });
    waitSeconds(0.1f);
    EXPECT_FALSE(findVisible("ItemCoin"));
    // The pop-up isn't open yet, but this tap must already be blocked: the background still counts
    // 0 taps near the end of the test.
    tap("backgroundButton");
    // These three arrive while the coins are waiting for their pop-up, so all four rewards are
    // shown together.
    rewards().addRewardsToShow_delayTime({Factory::createModel_equips(5, 18, EQUIP_RACKET, 3),
                                          Factory::createModel_chest(3), Factory::createModel_diamonds(20)});
    waitFor("ItemEquip", 2);
    // The pop-up is already open, so the ticket has to wait for one of its own.
    rewards().addRewardsToShow_delayTime(Factory::createModel_ticket(2), [&] { closed += "ticket "; });
    waitFor("ClickToContinue", 3);
    waitSeconds(1);
    saveScreenshot("rewards");
    EXPECT_FALSE(findVisible("ItemTicket"));
    EXPECT_EQ(closed, "");

    tap("clickPanel");
    // The general callback runs before that of the coins. It doesn't run again for the ticket, as
    // the string after the second pop-up shows.
    EXPECT_EQ(closed, "ui coins ");
    waitFor("ItemTicket", 2);
    waitFor("ClickToContinue", 3);
    waitSeconds(1);
    pressKey(KeyBack);
    EXPECT_EQ(closed, "ui coins ticket ");
    waitSeconds(1);
    EXPECT_EQ(background->taps, 0);
    tap("backgroundButton");
    // With both pop-ups gone, the background must get taps again.
    EXPECT_EQ(background->taps, 1);
}

TEST_F(RewardPopUps, SurviveASceneChange) {
    // The fade takes half a second, so the waits of 0.1 seconds below end in the middle of it.
    const auto changeScene = [] {
        Director::In().replaceScene(createScene(BackgroundScreen::create()), Transition::Fade, 0.5f);
    };
    rewards().addRewardsToShow_delayTime(Factory::createModel_coins(5));
    waitSeconds(0.3f);
    changeScene();  // before the pop-up opens
    waitFor("ItemCoin", 3);
    changeScene();  // before the player has closed it
    waitSeconds(0.1f);
    // Nobody has closed the coins, so the next reward must not wait for that.
    rewards().addRewardsToShow_delayTime(Factory::createModel_diamonds(5));
    waitFor("ItemDiamond", 3);
}

TEST_F(RewardPopUps, OnlyOneShortageTipIsShown) {
    IapNewSystemUtil::popUpTipsWhenNotEnoughCoins();
    // Five steps later the first tip is still on the screen when the second is asked for.
    runSteps(5);
    IapNewSystemUtil::popUpTipsWhenNotEnoughDiamonds();
    waitSeconds(0.5f);
    saveScreenshot("shortage");
    // One tap must leave no tip. If both had been opened, the other would still be found.
    tap("tipsNodeName");
    EXPECT_FALSE(findVisible("tipsNodeName"));
}
