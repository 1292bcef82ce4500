// Packs that are paid in other ways.

#include "dormant/gifts/SpareGiftLayer.h"
#include "tests/journeys/WholeGame.h"

class GiftSpares : public WholeGame {
protected:
    GiftSpares() {
        enterGame();
        server->setValues(player, R"({"totalGameV3X":7,"newTutorialStep":12})");
        server->setProfile(player, R"({"CoinsNum":1000})");
        enterAgain();
        seconds(1);
    }
    void press(const std::string& button) {
        waitFor(button, 10);
        seconds(1);  // until it stands
        tap(button);
    }
};

TEST_F(GiftSpares, PacksArePaidInOtherWays) {
    const int diamonds = balance("DiamondsNum");
    const std::vector<ResourceItemData> goods = {{EN_RESOURCE_TYPE::Diamonds, 3}};
    for (const auto payment : {SpareGiftLayer::ByCoin, SpareGiftLayer::ByAd, SpareGiftLayer::Free}) {
        openPopUp(SpareGiftLayer::create(payment, goods, 400));
        press("BuyBtn");
        press("clickPanel");
        EXPECT_FALSE(see("BuyBtn"));
    }
    EXPECT_EQ(balance("CoinsNum"), 600);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9);
    openPopUp(SpareGiftLayer::create(SpareGiftLayer::ByCoin, goods, 601));
    press("BuyBtn");
    seconds(1);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9) << "he can't pay that";
}
