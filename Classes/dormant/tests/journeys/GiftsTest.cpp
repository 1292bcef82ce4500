/*
 * Opens the gift pop-ups, taps through them and compares the balances before and after. The packs
 * and the wheel are also removed in the middle of a purchase or a spin, because the reward must
 * not depend on the pop-up staying open. The skin event needs its configuration and an unlocked
 * league before its entry appears, then three matches before its rewards can be taken. The choice
 * of a prize is also tested alone, with fixed rolls.
 */
#include "dormant/gifts/CheapGiftLayer.h"
#include "dormant/gifts/GiftSkin2022Layer.h"
#include "dormant/gifts/LayerLottery2021.h"
#include "dormant/gifts/Lottery.h"
#include "dormant/menu/Entries.h"
#include "dormant/tests/journeys/Dormant.h"
#include "economy/rewards/ResourceItemData.h"
#include "engine/tree/Sprite.h"

TEST_F(Dormant, CheapPackCostsCoinsOrAVideoOrNothing) {
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");
    const std::vector<ResourceItemData> goods = {{EN_RESOURCE_TYPE::Diamonds, 3}};
    for (const auto payment : {CheapGiftLayer::ByCoin, CheapGiftLayer::ByAd, CheapGiftLayer::Free}) {
        Node* const pack = openPopUp(CheapGiftLayer::create(payment, goods, 400));
        waitAndTap("BuyBtn");
        // The reward has to arrive without the pack that asked for it, so the wait for
        // "clickPanel" below is the real check of this pass.
        if (payment == CheapGiftLayer::ByAd) pack->removeFromParent();  // while the video plays
        waitAndTap("clickPanel");
        EXPECT_FALSE(findVisible("BuyBtn"));
    }
    EXPECT_EQ(balance("CoinsNum"), coins - 400);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9);
    // 400 coins were spent above, so a price of the whole former balance is 400 too high.
    openPopUp(CheapGiftLayer::create(CheapGiftLayer::ByCoin, goods, coins));
    waitAndTap("BuyBtn");
    waitSeconds(1);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9) << "a pack that costs too much must not be granted";
}

// Only players who own the suit get the last reward.
TEST_F(Dormant, AnnouncedSkinEventEndsAfterThreeMatches) {
    constexpr int skin = 417;  // a suit, by its resource id
    setStored({{key::unlockedLeague, 1}});
    reenterGame();
    ActivityConfigDataSingleton& events = *ActivityConfigDataSingleton::getInstance();
    const std::string opponent = R"({"rank":1,"aiid":1,"skin":)" + std::to_string(skin) + "}";
    // The same opponent is entered three times, as AI1 to AI3, one for each match that is played
    // below.
    events.initParams(Json::parse(R"({"activeConfig":[{"activeId":5,"skinId":)" + std::to_string(skin) +
                                  R"(,"startTime":1,"endTime":2000000000,"rewardRid1":"101x70","rewardRid2":"101x80",
                                  "rewardRid3":"102x9","AI1":)" +
                                  opponent + R"(,"AI2":)" + opponent + R"(,"AI3":)" + opponent + "}]}"));
    Node* const entry = waitFor("SkinGiftNode");
    setActivityConfig(*entry);
    EXPECT_EQ(BaseNode::find<Sprite>(entry, "Icon")->getPicture()->getName(), "Riruvudur/Icons/Body-Knight.png");
    // A match replaces the menu and the pop-up with it, so the event is opened anew before each
    // match and once more after the last.
    const auto open = [this] {
        waitSeconds(1);
        openPopUp(GiftSkin2022Layer::create());
        waitSeconds(1);
    };
    for (int i = 0; i < 3; ++i) {
        open();
        if (i == 0) saveScreenshot("event-2022");
        tap("BtnPk");
        waitFor("btnPanel", 30);
        waitSeconds(1);
        // Ends the match at once instead of playing it to the last point.
        match().delayShowGameOver(true, false);
        waitAndTap("getBtn");
        waitFor("ButtonMatch");
    }
    // Read after the matches, so that coins earned by playing don't mix with the event's reward.
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum");
    open();
    saveScreenshot("event-2022-played");
    EXPECT_FALSE(findVisible("BtnPk"));
    EXPECT_TRUE(findVisible("Lock"));
    tap("item1");
    waitSeconds(1);
    // Exactly the 70 of rewardRid1 is added. The 80 of rewardRid2 is not paid by this tap.
    EXPECT_EQ(balance("CoinsNum"), coins + 70);
    EXPECT_EQ(balance("DiamondsNum"), diamonds);
}

TEST_F(Dormant, EachPrizeOfTheOldWheelIsWonOnce) {
    openPopUp(LayerLottery2021::create());
    waitAndTap("FreeLotteryButton");
    waitSeconds(1);
    saveScreenshot("lottery-turning");
    waitSeconds(6);
    saveScreenshot("lottery-won");
    // One of the five prizes is gone after the free spin, which leaves 4.
    EXPECT_EQ(Lottery::getLeftReward(), 4);
    tapIfVisible("clickPanel");
    waitSeconds(1);
    EXPECT_FALSE(isEnabled("VideoLotteryButton")) << "the next spin has a waiting time";
    for (const bool staysOpen : {true, false}) {
        // Each digit stands for one prize, and 1 means won. With "11011" only the prize at index 2
        // is left, so the spin has one possible result. Resetting the time of the last draw ends
        // the waiting time.
        setStored({{key::lotteryWon, "11011"}, {key::lastLotteryDraw, 0}});
        reenterGame();
        Node* const wheel = openPopUp(LayerLottery2021::create());
        EXPECT_FALSE(isEnabled("FreeLotteryButton"));
        waitAndTap("VideoLotteryButton");
        // In the second pass the wheel disappears during the spin, and the last prize must be
        // recorded all the same.
        if (!staysOpen) wheel->removeFromParent();
        waitSeconds(10);
        EXPECT_TRUE(Lottery::isAllGeted());
    }
}

TEST(Lottery, PicksARemainingPrizeByItsRate) {
    // Won prizes drop out of the sum. With "10001" the indices 1, 2 and 3 remain at a rate of 1
    // each, so the rolls 0, 1 and 2 pick them in turn, and 2 gives index 3.
    EXPECT_EQ(pickPrize({1, 1, 1, 1, 96}, "10001", 2), 3);
    // With nothing won the rates add up to 100. Rolls 0 to 3 belong to the first four prizes and 4
    // to 99 to the last one.
    EXPECT_EQ(pickPrize({1, 1, 1, 1, 96}, "00000", 99), 4);
}
