#include "economy/rewards/ResourceItemDataFactory.h"

#include "core/Helpers.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "kit/Numbers.h"

namespace {

SqliteRows getResource(int rid) {
    return GameDataBaseManager::getInstance()->getQuery("SELECT * FROM ResourceInfo WHERE RID = ?", {int64_t(rid)});
}

int payByRank(const char* currency) {
    return GameDataBaseManager::getInstance()
        ->getQuery("SELECT * FROM RandCoinDiamond WHERE rankLvl = ?", {int64_t(League2021Layer::getRankLevel())})
        .getInt(currency);
}

}  // namespace

// ---- By resource id

ResourceItemData ResourceItemDataFactory::createModel(int rid, int count) {
    const EN_RESOURCE_TYPE type = getResourceType(rid);
    switch (type) {
        using enum EN_RESOURCE_TYPE;
        case Coins:
        case Diamonds:
        case RankPoints:
        case PassStars:
        case EnergyDrink:
        case Ticket:
        case SkinEquip:
        case PkScore: return {type, count};
        case Chest: return createModel_chest(rid);
        case RandomCoins: return createModel_coins(getRandCoin());
        case RandomDiamonds: return createModel_diamonds(getRandDiamond());
        case LevelPass1:
        case LevelPass2:
        case LevelPass3: return createModel_levelPass(type);
        case EquipPieces:
        case GreenPieces:
        case BluePieces:
        case PurplePieces:
        case OrangePieces: return createModel_equips(getEquipModel(rid), count);
        case None: break;
    }
    return {};
}

std::vector<std::pair<int, int>> ResourceItemDataFactory::readRewards(const std::string& rewards) {
    std::vector<std::pair<int, int>> all;
    for (const std::string& reward : split(rewards, "_")) {
        const size_t x = reward.find('x');
        if (x == std::string::npos) continue;
        const auto number = [](std::string_view text) { return numbers::clampTo<int>(numbers::wholeFromText(text)); };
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

const Equip_abstract* ResourceItemDataFactory::getEquipModel(int rid) {
    const SqliteRows resource = getResource(rid);
    const auto type = EN_EQUIP_TYPE(resource.getInt("EquipType"));
    const EquipDataManager& equips = *EquipDataManager::getInstance();
    switch (const auto resType = EN_RESOURCE_TYPE(resource.getInt("ResType"))) {
        using enum EN_RESOURCE_TYPE;
        case EquipPieces: return equips.getEquipPtr(type, resource.getInt("EquipId"));
        case GreenPieces:
        case BluePieces:
        case PurplePieces:
        case OrangePieces: {
            const EN_QUALITY_TYPE quality = getPiecesQuality(resType);
            return type == EQUIP_NONE ? equips.getEquipPtrWithQuality(quality, false)
                                      : equips.getOneEquipPtrWithQuality_minAndNotMaxPieces(quality, type);
        }
        default: return nullptr;
    }
}

EN_QUALITY_TYPE ResourceItemDataFactory::getPiecesQuality(EN_RESOURCE_TYPE type) {
    const int quality = int(type) - int(EN_RESOURCE_TYPE::GreenPieces) + QUALITY_GREEN;
    return quality >= QUALITY_GREEN && quality <= QUALITY_ORANGE ? EN_QUALITY_TYPE(quality) : QUALITY_GREY;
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
    return equip ? createModel_equips(amount, equip->pieces, equip->info.type, equip->index) : ResourceItemData();
}

ResourceItemData ResourceItemDataFactory::createModel_equips(int amount, int piecesBefore, EN_EQUIP_TYPE type,
                                                             int index) {
    ResourceItemData pieces(EN_RESOURCE_TYPE::EquipPieces, amount);
    pieces.piecesBefore = piecesBefore;
    pieces.equipType = type;
    pieces.equipIndex = index;
    return pieces;
}

int ResourceItemDataFactory::getRandCoin() { return payByRank("coin"); }
int ResourceItemDataFactory::getRandDiamond() { return payByRank("diamond"); }
