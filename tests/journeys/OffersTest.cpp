// The offers that the main menu opens as pop-ups.

#include "economy/equip/EquipDataManager.h"
#include "economy/league/PackOffers.h"
#include "gifts/SpecialGiftLayer.h"
#include "tests/journeys/WholeGame.h"

namespace {

// The menu is left to open its offers by itself here, and the tests act on them as a player would,
// by tapping at positions or by name.
class Offers : public WholeGame {
protected:
    // Set in the constructor, so it holds before a test first calls enterGame().
    Offers() { suppressesPopUps = false; }
    void close() {
        tap("CloseBtn");
        waitSeconds(1);
    }
    // Taps three times a second, from before the menu's pop-ups open.
    void keepTapping(Vec2 at) {
        // The waits add up to 8 * 0.25 = 2 seconds.
        for (int i = 0; i < 8; ++i) {
            tap(at);
            waitSeconds(0.25f);
        }
    }
};

}  // namespace

TEST_F(Offers, OpenInTurnAndAreSoldOnce) {
    enterGame();
    setStored({{key::gamesPlayed, 6}, {key::matchesPlayed, 7}, {key::unlockedLeague, 1}});
    // 200 diamonds pay for both purchases below: 200 - 150 = 50 after the headwear, 50 - 30 = 20
    // after the coins.
    server->setProfile(player, R"({"CoinsNum":0,"DiamondsNum":200})");
    reenterGame();
    PackOffers::setShowIAPPack(1);
    PackOffers::In().showGoldPack = true;

    const Vec2 middle = Rect{{}, Director::In().getWinSize()}.middle();
    // The button doesn't exist yet, so its place is given as an offset from the centre. The
    // distance check below ties this point to the real button: if the layout moved, the early taps
    // would miss and prove nothing.
    const Vec2 tryButton = middle + Vec2{149, -166};
    keepTapping(tryButton);  // taps meant for the screen below must not press the offer
    waitSeconds(1);
    EXPECT_LT(middleOf("TryBtn").distance(tryButton), 5);
    saveScreenshot("offer-starter");
    close();
    EXPECT_TRUE(findVisible("BtnPk"));  // the skin event
    close();
    EXPECT_TRUE(findVisible("item3"));
    saveScreenshot("offer-league");
    close();
    EXPECT_TRUE(findVisible("equipSp"));
    saveScreenshot("offer-headwear");
    tap("diamondBtn");
    tapIfVisible("diamondBtn");
    waitFor("ClickToContinue");
    const Vec2 buyButton = middle + Vec2{295, -180};  // of the next offer
    for (int i = 0; i < 4; ++i) {                     // a tap anywhere closes the reward
        // These taps land where the buy button of the coin offer appears. The balance of 50 shows
        // that none of them bought it; otherwise 20 would be left.
        tap(buyButton);
        waitSeconds(0.4f);
    }
    waitSeconds(1);
    EXPECT_EQ(balance("DiamondsNum"), 50);
    EXPECT_TRUE(EquipDataManager::getInstance()->getEquipPtr(EQUIP_HEAD, 6)->isOwned());
    EXPECT_LT(middleOf("BuyBtn").distance(buyButton), 5);
    saveScreenshot("offer-coins");
    tap("BuyBtn");
    waitFor("ClickToContinue");
    EXPECT_EQ(balance("DiamondsNum"), 20);
    EXPECT_EQ(balance("CoinsNum"), 4000);

    setStored({{key::offlineStart, 0}});  // the menu sets it, behind a spinner
    // The position is read while the menu is open, because the tapping starts before the new menu
    // is ready.
    const Vec2 matchButton = middleOf("ButtonMatch");
    reenterGame();
    keepTapping(matchButton);
    EXPECT_FALSE(findVisible("CloseBtn"));
    EXPECT_TRUE(findVisible("buttonGreen")) << "without offers, the taps are meant for the menu";
}

TEST_F(Offers, LeaguePackExpires) {
    enterGame();
    setStored({{key::gamesPlayed, 1}, {key::unlockedLeague, 1}});
    reenterGame();
    // Setting a league without a pack must leave getRankPack() empty; league 1 then gives the pack
    // whose expiry is tested.
    PackOffers::setShowIAPPack(5);  // this league has no pack
    waitSeconds(1);
    EXPECT_FALSE(PackOffers::getRankPack());
    PackOffers::setShowIAPPack(1);
    waitSeconds(1);
    reenterGame();
    waitSeconds(2);
    tap("CloseBtn");
    EXPECT_TRUE(findVisible("PkgNode"));
    // 48 * 3600 = 172800 seconds. After that the league pack gives way to the starter pack in the
    // menu.
    skipTime(48 * 3600);
    EXPECT_FALSE(findVisible("PkgNode"));
    EXPECT_TRUE(findVisible("StartPkgNode"));
}

TEST(HeadwearGift, IsOfferedAfterFourAndEverySevenMatches) {
    std::string matches;
    // Joining the matching counts into a string makes a failure show the whole list. 0 is absent,
    // although it is a multiple of 7.
    for (int i = 0; i <= 21; ++i) matches += SpecialGiftLayer::isOfferedAfter(i) ? std::to_string(i) + " " : "";
    EXPECT_EQ(matches, "4 7 14 21 ");
}
