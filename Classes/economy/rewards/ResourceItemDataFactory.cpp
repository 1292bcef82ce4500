/*
 * Turns resource ids and reward strings from the config database into rewards ready to be given or
 * shown. An id leads to a row in ResourceInfo, its type leads to a RewardKind, and that kind may
 * bring its own function for building the reward. Other methods build chests and equipment pieces
 * directly, without an id. Chest contents and some currency amounts depend on the player's rank
 * level at the time of the call.
 */
#include "economy/rewards/ResourceItemDataFactory.h"

#include "core/Helpers.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/RewardKinds.h"
#include "kit/Numbers.h"

namespace {

SqliteRows getResource(int rid) {
    return GameDataBaseManager::getInstance()->getQuery("SELECT * FROM ResourceInfo WHERE RID = ?", {int64_t(rid)});
}

// `currency` is the name of the column to read from the row for the player's rank level.
int getAmountByRank(const char* currency) {
    return GameDataBaseManager::getInstance()
        ->getQuery("SELECT * FROM RandCoinDiamond WHERE rankLvl = ?", {int64_t(League2021Layer::getRankLevel())})
        .getInt(currency);
}

}  // namespace

// ---- By resource id

ResourceItemData ResourceItemDataFactory::createModel(int rid, int count) {
    const RewardKind& kind = RewardKind::of(getResourceType(rid));
    // A kind's own function may return a reward of another type than the row names, so callers
    // should go by the result's resourceType.
    return kind.options.make ? kind.options.make(kind.type, rid, count) : ResourceItemData(kind.type, count);
}

// Splits "12x3_7x1" into the pairs {12, 3} and {7, 1}: resource id, then count. Order and
// duplicates are kept.
std::vector<std::pair<int, int>> ResourceItemDataFactory::readRewards(const std::string& rewards) {
    std::vector<std::pair<int, int>> all;
    for (const std::string& reward : split(rewards, "_")) {
        const size_t x = reward.find('x');
        // An entry without an "x" is skipped, so the result can be shorter than the list.
        if (x == std::string::npos) continue;
        const auto number = [](std::string_view text) { return numbers::clampTo<int>(numbers::parseInteger(text)); };
        // The id is read from the whole entry, "12x3", so parsing has to stop at the "x". Numbers
        // too large for an int are clamped.
        all.emplace_back(number(reward), number(std::string_view(reward).substr(x + 1)));
    }
    return all;
}

std::vector<ResourceItemData> ResourceItemDataFactory::createModels(const std::string& rewards) {
    std::vector<ResourceItemData> items;
    for (const auto& [rid, count] : readRewards(rewards)) items.push_back(createModel(rid, count));
    return items;
}

EN_RESOURCE_TYPE ResourceItemDataFactory::getResourceType(int rid) {
    return EN_RESOURCE_TYPE(getResource(rid).getInt("ResType"));
}

// Finds equipment in one of two ways: a row for pieces names the exact item, while a row with only
// a quality leaves the choice to EquipDataManager. Two calls for such a row may therefore give
// different items.
const Equip_abstract* ResourceItemDataFactory::getEquipModel(int rid) {
    const SqliteRows resource = getResource(rid);
    const auto type = EN_EQUIP_TYPE(resource.getInt("EquipType"));
    const EquipDataManager& equips = *EquipDataManager::getInstance();
    const RewardKind& kind = RewardKind::of(EN_RESOURCE_TYPE(resource.getInt("ResType")));
    if (kind.type == EN_RESOURCE_TYPE::EquipPieces) return equips.getEquipPtr(type, resource.getInt("EquipId"));
    // Grey means that the kind has no quality to choose by, so the resource isn't equipment.
    if (kind.options.quality == QUALITY_GREY) return nullptr;
    // Without a type in the row, quality alone decides; otherwise the item also has to be of that
    // type.
    return type == EQUIP_NONE ? equips.getEquipPtrWithQuality(kind.options.quality, false)
                              : equips.getOneEquipPtrWithQuality_minAndNotMaxPieces(kind.options.quality, type);
}

ChestInfoModel ResourceItemDataFactory::getChestModel(int chestId) {
    return OpenChestUtils::getChestInfoModel(chestId, League2021Layer::getRankLevel());
}

// ---- Directly

ResourceItemData ResourceItemDataFactory::createModel_chest(int chestId) {
    ResourceItemData chest(EN_RESOURCE_TYPE::Chest, 1);
    chest.chestId = chestId;
    return chest;
}

ResourceItemData ResourceItemDataFactory::createModel_equips(const Equip_abstract* equip, int amount) {
    // Reads the number of pieces now, so create the reward before giving it; otherwise the card
    // would count up from the new total. A null item gives an empty reward of type None.
    return equip ? createModel_equips(amount, equip->pieces, equip->info.type, equip->index) : ResourceItemData();
}

ResourceItemData ResourceItemDataFactory::createModel_equips(int amount, int piecesBefore, EN_EQUIP_TYPE type,
                                                             int index) {
    ResourceItemData pieces(EN_RESOURCE_TYPE::EquipPieces, amount);
    // The card starts counting here, and getEquip() finds the item again by the type and index
    // below.
    pieces.piecesBefore = piecesBefore;
    pieces.equipType = type;
    pieces.equipIndex = index;
    return pieces;
}

// Nothing is drawn at random here: the amount is the one stored for the rank level.
int ResourceItemDataFactory::getRandCoin() { return getAmountByRank("coin"); }
int ResourceItemDataFactory::getRandDiamond() { return getAmountByRank("diamond"); }
