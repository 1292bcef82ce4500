// Packs that are paid in other ways, and what developers look at again.

#include "dormant/account/Statistics.h"
#include "dormant/developers/MatchLevers.h"
#include "dormant/economy/CupSkills.h"
#include "dormant/gifts/CheapGiftLayer.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "modes/league/LeagueScreen.h"
#include "tests/journeys/WholeGame.h"

// Entering twice is deliberate. The first entry brings the player into the game, then the server
// gets his match count, tutorial step and 1000 coins, and the second entry makes the game load
// them. Without it the coin sums below would start from another balance.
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
    for (const auto payment : {CheapGiftLayer::ByCoin, CheapGiftLayer::ByAd, CheapGiftLayer::Free}) {
        openPopUp(CheapGiftLayer::create(payment, goods, 400));
        press("BuyBtn");
        // Taps the reward away, so that the next pack of the loop opens on a free screen.
        press("clickPanel");
        EXPECT_FALSE(see("BuyBtn"));
    }
    // The price is taken in the ByCoin pass alone, 1000 - 400 = 600, while each of the three
    // passes grants 3 diamonds, 9 together.
    EXPECT_EQ(balance("CoinsNum"), 600);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9);
    // One coin more than the 600 that are left, the smallest price he can't pay.
    openPopUp(CheapGiftLayer::create(CheapGiftLayer::ByCoin, goods, 601));
    press("BuyBtn");
    seconds(1);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 9) << "he can't pay that";
}

TEST_F(GiftSpares, DevelopersLookAgain) {
    for (int i = 0; i < 2; ++i) Events::notifications().dispatch("AdShowed");
    EXPECT_EQ(getAdsShowTimes(), 2);
    // The count of shown ads lasts for one session: two events make 2, and entering again starts
    // from 0.
    enterAgain();
    EXPECT_EQ(getAdsShowTimes(), 0);

    const std::string mark = LeagueScreen::markOf("0");
    Director::In().replaceScene(createScene(LeagueScreen::create()));
    EXPECT_TRUE(KeyValueStore::getBool(mark));
    debugClearAnimRecord();
    // Both marks must be gone, the one just set by opening the league and the one for "init".
    EXPECT_FALSE(KeyValueStore::getBool(mark) || KeyValueStore::getBool(LeagueScreen::markOf("init")));
    EXPECT_EQ(cupSkills::GetAllInstallSkillByServer("1003", ""), std::vector({1003, 0}));
}
