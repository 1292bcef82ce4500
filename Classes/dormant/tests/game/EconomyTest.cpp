/*
 * Checks helpers for the shop, reward rules and equipment pictures, mostly with tables of inputs
 * and expected results.
 */
#include <gtest/gtest.h>

#include "dormant/economy/EquipTools.h"
#include "dormant/economy/MatchRewardSystem.h"
#include "dormant/economy/ShopTools.h"

TEST(ShopTools, FormatsDurations) {
    // From an hour on, the seconds are dropped: 3725 s are 1 h, 2 min and 5 s. Shorter times show
    // minutes and seconds.
    for (const auto& [seconds, text] : {std::pair(3725, "01H02MIN"), {125, "02MIN05S"}, {0, "00MIN00S"}}) {
        EXPECT_EQ(shopTools::getTimeStr(seconds), text);
    }
}

TEST(ShopTools, ConvertsCoinsToDiamonds) {
    // One diamond covers up to 25 coins, and a part of that costs a whole one.
    for (const auto& [coins, diamonds] : {std::pair(0, 0), {1, 1}, {25, 1}, {26, 2}}) {
        EXPECT_EQ(shopTools::getNeededDiamondsCountToBuyCoins(coins), diamonds) << coins;
    }
}

TEST(MatchRewardSystem, FindsTheRuleByTrophies) {
    MatchRewardSystem system;
    EXPECT_FALSE(system.getRewardRankConfig(0));
    system.init(Json::parse(R"([{"rankMax": 50, "mainCard": {"quality": 2}}, {"rankMax": 200}])"));
    // The limits are inclusive: 50 still meets the first rule, 51 the second. Above the highest
    // limit, 201 falls back to the first rule.
    const std::pair<int, int> rules[] = {{50, 50}, {51, 200}, {201, 50}};
    for (const auto& [trophies, rule] : rules) {
        EXPECT_EQ(system.getRewardRankConfig(trophies)->rankMax, rule) << trophies;
    }
    EXPECT_EQ(system.getRewardRankConfig(0)->mainCard.quality, 2);
}

TEST(EquipTools, BuildsPictureNames) {
    using namespace equipTools;
    EXPECT_EQ(getSkillFileName("Dash") + getEquipIcon(EQUIP_FOOT) + getEquipIcon(EQUIP_NONE),
              "Skill-Dash.pngShoes-Basic.pngBody-NONE.png");
    EXPECT_EQ(getEquipQualityIcon(QUALITY_GREY) + getQualityBgHighLight(QUALITY_BLUE),
              "smallICON_equipment01.pngQualityBgBlue.png");
}
