/*
 * Checks skills, purchase limits, rewards of matches and the tiles that show them. The rewards
 * depend on rules given as JSON and on the number of the match, so the test runs through a whole
 * series with two rules. Values that come through callbacks are waited for, while the tiles are
 * read directly from their text widgets.
 */
#include "core/MultiLanguageUtils.h"
#include "dormant/economy/CupSkills.h"
#include "dormant/economy/MatchRewardNode.h"
#include "dormant/economy/MatchRewardSystem.h"
#include "dormant/economy/MatchRewards.h"
#include "dormant/economy/ShopTools.h"
#include "dormant/tests/net/Dormant.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceItemData.h"
#include "economy/shop/MenuShopData2022.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"

TEST_F(Dormant, CupSkillsAreListedUnlockedOnesFirst) {
    EXPECT_EQ(cupSkills::GetAllUnLockSkillIds(), std::vector({1000}));
    EXPECT_EQ(cupSkills::GetAllUnlockAndLockSkillIds(), std::vector({1000, 1001, 1002, 1003, 1004}));
    EXPECT_EQ(cupSkills::GetAllInstallSkillByServer("1003", ""), std::vector({1003, 0}));
}

TEST_F(Dormant, DebugFunctionResetsPurchaseLimits) {
    MenuShopData2022::setDailyRes(logCallback("offers"));
    waitForLog("offers ");
    MenuShopData2022::addChestBuyCount(0);
    // A counted purchase raises the value to 100, and the reset brings back 50.
    waitUntil([] { return MenuShopData2022::getChestDiscount(0) == 100; });
    shopTools::debugReset();
    waitUntil([] { return MenuShopData2022::getChestDiscount(0) == 50; });
}

TEST_F(Dormant, MatchesOfASeriesGrantEquipmentPieces) {
    // The expected types by match number, from 0 to 5. Which of the two orders applies depends on
    // the quality of the main card.
    const EN_EQUIP_TYPE extra[] = {EQUIP_RACKET, EQUIP_FOOT, EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET, EQUIP_BODY},
                        use[] = {EQUIP_BODY, EQUIP_RACKET, EQUIP_FOOT, EQUIP_RACKET, EQUIP_BODY, EQUIP_FOOT};
    const auto ruleWith = [](int mainQuality) {
        return Json::parse(R"([{"rankMax":50,"normalCard":{"quality":2,"amount":3},"mainCard":{"quality":)" +
                           std::to_string(mainQuality) + R"(}},{"rankMax":99,"normalCard":{"quality":2}}])");
    };
    std::vector<EquipReward> won;
    for (const int mainQuality : {1, 2}) {
        MatchRewardSystem::getInstance()->init(ruleWith(mainQuality));
        // Rank 51 is above the first rankMax of 50 and falls under the second rule, which names no
        // amount, so there is nothing to win.
        EXPECT_FALSE(hasExtraRewardOfRankAndMatchId(51, 0));
        for (int match = 0; match < 6; ++match) {
            ASSERT_TRUE(hasExtraRewardOfRankAndMatchId(50, match));
            getExtraRewardOfRankAndMatchId(50, match, [&](bool succeeded, const ResourceItemData& item) {
                const Equip_abstract* const equip =
                    EquipDataManager::getInstance()->getEquipPtr(EN_EQUIP_TYPE(item.equipType), item.equipIndex);
                EXPECT_TRUE(succeeded && equip->info.quality == QUALITY_BLUE);
                // The null pointer in the list is skipped: the vector grows by one entry per
                // match, which the wait below relies on.
                attachEquipsToRewardVector({equip, nullptr}, item.amount, won);
            });
            waitUntil([&] { return won.size() == size_t(match + 1); });
            // Main quality 1 is below the 2 of the normal card and leads to the order in use. With
            // 2 it is the order in extra.
            EXPECT_EQ(won.back().type, (mainQuality < 2 ? use : extra)[match]) << match;
            EXPECT_EQ(won.back().value, 3);
        }
        won.clear();
    }
    EXPECT_EQ(getExtraEquipTypeOfMatch(6), EQUIP_RACKET);
    // Numbers outside the series give a racket. They do not wrap around, since neither end of the
    // order in use is a racket.
    EXPECT_EQ(getUseEquipTypeOfMatch(-1), EQUIP_RACKET);
}

TEST_F(Dormant, MatchRewardTilesShowDoubledAmounts) {
    Node& scene = *Director::In().getRunningScene();
    const Size window = Director::In().getWinSize();
    std::vector<RefPtr<MatchRewardNode>> tiles;
    for (int i = 0; i < 5; ++i) {
        tiles.push_back(MatchRewardNode::create());
        // Spreads the tiles around the middle, from -2 * 160 = -320 to +320.
        tiles.back()->setPosition({window.width / 2 + float(i - 2) * 160, window.height / 2});
        scene.addChild(tiles.back());
    }
    tiles[0]->setTypeToRank(-8);
    tiles[1]->setTypeToStar(3);
    tiles[2]->setTypeToGold(250);
    tiles[3]->setTypeToDiamond(10);
    tiles[4]->setTypeToChest(13);
    const RefPtr<ui::Text> pieces = ui::Text::create("", getFont(), 24);
    const RefPtr<Sprite> bar = Sprite::create("Riruvudur/Shared/rewards/white.png");
    pieces->setPosition({window.width / 2, 150});
    // With the anchor at its left edge the bar grows to the right. Its x is half of its width,
    // 100, left of the middle, so the full bar is centred.
    bar->setAnchorPoint({0, 0.5f});
    bar->setContentSize({200, 24});
    bar->setPosition({window.width / 2 - 100, 150});
    scene.addChild(bar);
    scene.addChild(pieces);
    tiles[2]->setProgressWidgets(pieces, bar);
    // Counts from 10 to 150 out of 200. The text starts with the old amount and reaches "150/200"
    // after the waits below.
    tiles[2]->setPorgressTo(10, 150, 200);
    EXPECT_EQ(pieces->getString(), "10/200");
    waitSeconds(0.3f);
    saveScreenshot("match-tiles");

    const auto textOf = [](Node& tile, const char* text) { return BaseNode::find<ui::Text>(&tile, text)->getString(); };
    // A loss keeps its minus, while gains get a plus.
    EXPECT_EQ(textOf(*tiles[0], "goldNumText"), "-8");
    EXPECT_EQ(textOf(*tiles[1], "goldNumText"), "+3");
    // Doubles the gold from 250 to 500 and shows the 5 pieces in a text of their own.
    tiles[2]->showDoubleEquip(5, "Riruvudur/Icons/Racket-Storm.png");
    for (const int i : {3, 4}) tiles[size_t(i)]->showDouble();
    waitSeconds(1);
    saveScreenshot("match-tiles-doubled");
    EXPECT_EQ(textOf(*tiles[2], "goldNumText"), "+500");
    EXPECT_EQ(textOf(*tiles[2], "transNumText"), "+5");
    EXPECT_EQ(textOf(*tiles[3], "diamondNumText"), "+20");
    EXPECT_EQ(pieces->getString(), "150/200");
    // A goal of 0 means that nothing is left to reach, so the text is MAX instead of a fraction.
    tiles[2]->setPorgressTo(150, 150, 0);
    EXPECT_EQ(pieces->getString(), "MAX");
}
