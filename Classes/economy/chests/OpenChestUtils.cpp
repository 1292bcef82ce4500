/*
 * Turns a chest id and league into the chest's config data, read from the ChestInfo table, and a
 * chest style into the paths of its layout and picture. Both paths are built from the same name,
 * so a new style needs a case in getName() and a file in each of the two folders.
 */
#include "economy/chests/OpenChestUtils.h"

#include <algorithm>

#include "economy/GameDataBaseManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"

namespace {

// Of several entries, the last one counts for coins, and the first one for pieces of a quality.
void fillContents(ChestInfoModel& chest, const std::string& rewards) {
    for (const auto& [rid, count] : ResourceItemDataFactory::readRewards(rewards)) {
        const EN_RESOURCE_TYPE type = ResourceItemDataFactory::getResourceType(rid);
        const EN_QUALITY_TYPE quality = RewardKind::of(type).options.quality;
        if (type == EN_RESOURCE_TYPE::Coins) chest.coinNum = count;
        // emplace() keeps an existing entry: counts of 3 and then 5 for one quality leave 3,
        // whereas coins are overwritten.
        if (quality != QUALITY_GREY) chest.equips.emplace(quality, count);
    }
}

const char* getName(EN_CHEST_STYLE style) {
    switch (style) {
        using enum EN_CHEST_STYLE;
        case Silver: return "ChestSilver";
        case Gold: return "ChestGold";
        case Purple: return "ChestPurple";
        case Orange: return "ChestOrange";
        case ShopBlue: return "ChestShopBlue";
        case ShopPurple: return "ChestShopPurple";
        case ShopOrange: return "ChestShopOrange";
        // Covers Wood and also numbers outside the enum, which the cast from the table lets
        // through.
        default: return "ChestWood";
    }
}

}  // namespace

ChestInfoModel OpenChestUtils::getChestInfoModel(int chestId, int rankLevel) {
    const SqliteRows row = GameDataBaseManager::getInstance()->getQuery(
        "SELECT * FROM ChestInfo WHERE RID = ? AND rankLevel = ?", {int64_t(std::max(chestId, 0)), int64_t(rankLevel)});
    ChestInfoModel chest;
    chest.RID = row.getInt("RID");
    chest.rankLevel = row.getInt("rankLevel");
    // The table stores the enum's number, such as 2 for Gold, so the order of EN_CHEST_STYLE must
    // not change.
    chest.chestLevel = EN_CHEST_STYLE(row.getInt("chestLevel"));
    chest.unlockTime = row.getInt("unlockTime");
    chest.gem = row.getInt("gem");
    fillContents(chest, row.getText("rewards"));
    return chest;
}

std::string OpenChestUtils::getChestStyleCsbFilePath(EN_CHEST_STYLE style) {
    return std::string("Riruvudur/Chest/") + getName(style) + ".csb";
}

std::string OpenChestUtils::getChestFileName(EN_CHEST_STYLE style) {
    return std::string("Riruvudur/ShareRes/res/") + getName(style) + ".png";
}
