/*
 * Buys goods in the shop of the running game and compares the balances with the prices on the
 * screen. The fixture enters the game, gives the player 120 coins and 100 diamonds, and enters
 * again, so each test starts in the menu with these amounts. Widget names such as the buy button
 * repeat from cell to cell, so the helpers find a visible cell first and then a part inside it.
 * Tests that use the offers of the day must open that tab before they buy or read an item.
 */
#include "engine/host/Host.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/BaseNode.h"

namespace {

class Shop : public WholeGame {
protected:
    Shop() {
        enterGame();
        server->setProfile(player, R"({"CoinsNum":120,"DiamondsNum":100})");
        setStored({{key::gamesPlayed, 7}});
        reenterGame();
        waitSeconds(2);
    }

    // The cell must be visible and contain the part, because the result is dereferenced at once.
    // Wait for the cell before calling this.
    Node& part(const std::string& cell, const std::string& name) const {
        return *BaseNode::find<Node>(findVisible(cell), name);
    }
    // The default part is the label of the buy button: a price, or a word such as "sold out".
    // Another part must be a text, or the cast throws.
    std::string read(const std::string& cell, const std::string& text = "IconButtonText") const {
        return dynamic_cast<ui::Text&>(part(cell, text)).getString();
    }
    void tapIn(const std::string& cell, const std::string& button = "BuyBtn") {
        waitSeconds(0.5f);
        tap(middleOf(part(cell, button)));
    }
    void openOffersOfTheDay() {
        tapIn("EnergyDrinkNode", "Btn");
        waitFor("item_0");
        tap("btnDay");
        waitSeconds(1);
    }
    // Buys something, and closes the pop-up with the goods.
    void buy(const std::string& cell, const std::string& button = "BuyBtn") {
        tapIn(cell, button);
        waitFor("ClickToContinue");
        // The point is read once, before the first tap closes the pop-up and the hint disappears
        // with it.
        const Vec2 continueHint = middleOf("ClickToContinue") + Vec2{120, -20};
        for (int i = 0; i < 3; ++i) {  // extra taps must not buy what lies below
            tap(continueHint);
            waitSeconds(0.3f);
        }
        waitSeconds(1);
    }
    int drinks() const { return std::stoi(read("EnergyDrinkNode", "NumberText")); }
};

}  // namespace

TEST_F(Shop, CounterButtonsOpenTheirTab) {
    tapIn("EnergyDrinkNode", "Btn");
    waitFor("item_0");
    EXPECT_TRUE(part("btnEndurance", "select").isVisible());
    saveScreenshot("shop-drinks");
    // The shop is already open at this point, on the tab of the drinks.
    tapIn("CoinsNode", "Btn");
    waitSeconds(0.5f);
    EXPECT_TRUE(part("btnCoin", "select").isVisible()) << "the button must switch the tab of the open shop";
}

TEST_F(Shop, FreeOfferReturnsOnTheNextDay) {
    openOffersOfTheDay();
    buy("item_0");
    // The label means "sold out"; the one expected on the next day means "free".
    EXPECT_EQ(read("item_0"), "已售罄");
    // Moves the game's clock by one day, 24 * 3600 seconds, while the shop stays open.
    now += 86400;
    waitSeconds(3);
    tap("btnDay");
    waitSeconds(1);
    EXPECT_EQ(read("item_0"), "免费");
}

TEST_F(Shop, PurchasesMatchTheShownPrices) {
    openOffersOfTheDay();
    saveScreenshot("shop");
    const int before = drinks();
    tapIn("item_4");  // too expensive
    waitSeconds(0.5f);
    saveScreenshot("shop-too-expensive");
    EXPECT_EQ(balance("CoinsNum"), 120);
    waitSeconds(2);  // until the message has closed

    buy("item_3");
    // 120 - 100 = 20 coins. The next drink offer costs 200, twice the first price.
    EXPECT_EQ(balance("CoinsNum"), 20);
    EXPECT_EQ(drinks(), before + 5);
    EXPECT_EQ(read("item_3"), "200") << "the price rises with each purchase";
    // The order matters: the loop ends with a video ready, which the purchase of item_1 needs.
    for (const bool isReady : {false, true}) {  // disabled until the next video is loaded
        host::call("setVideoReady", isReady);
        waitSeconds(1.1f);
        EXPECT_EQ(dynamic_cast<ui::Button&>(part("item_1", "BuyBtn")).isEnabled(), isReady);
    }
    buy("item_1");
    // The reward of the video isn't fixed here, only that there is one. The chest prices are
    // subtracted from this new balance.
    const int diamonds = balance("DiamondsNum");
    EXPECT_GT(diamonds, 100);

    tap("btnSnsScore");
    waitSeconds(0.5f);
    tapIn("item6", "select");
    waitSeconds(0.5f);
    saveScreenshot("shop-too-few-points");
    EXPECT_TRUE(findVisible("tipsNodeName"));

    tap("btnChest");
    waitSeconds(2);
    EXPECT_EQ(read("disselect"), "30");
    // The discounted chest costs 30 diamonds. The one bought from the detail page costs 60, which
    // makes 90 in all.
    buy("item1", "disselect");
    EXPECT_EQ(balance("DiamondsNum"), diamonds - 30);
    EXPECT_FALSE(part("item1", "disselect").isVisible()) << "the discount applies only once";
    tap("btnInfo");
    waitSeconds(1);
    buy("MenuShopChestDetail2021", "select");
    EXPECT_EQ(balance("DiamondsNum"), diamonds - 90);
    tap("ButtonClose");
    saveScreenshot("shop-bought");
}
