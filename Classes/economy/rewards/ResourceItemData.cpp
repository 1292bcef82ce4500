#include "economy/rewards/ResourceItemData.h"

#include <utility>

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/host/ADSdk.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/league/League2021Layer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/Log.h"
#include "progress/cup2022/Cup2022DataSingleton.h"
#include "progress/events/ActivityConfigDataSingleton.h"
#include "progress/pass/LevelsPass2021Layer.h"

namespace {

using Done = ResourceItemData::Done;

void giveEquip(const Equip_abstract* equip, int pieces, const Done& done, const ResourceDisplayModel& display) {
    if (!equip) return Log::error("a reward is a piece of equipment that there isn't");
    const auto onGiven = [done](bool succeeded, const ResourceItemData&) {
        if (done) done(succeeded);
    };
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, pieces, onGiven, display);
}

const Equip_abstract* getEquipOfEvent() {
    const int suit = ActivityConfigDataSingleton::getInstance()->getGiftSkinActivityConfigItem().skinId;
    return ResourceItemDataFactory::getEquipModel(suit);
}

void givePass(EN_RESOURCE_TYPE pass) {
    const size_t tier = size_t(pass) - size_t(EN_RESOURCE_TYPE::LevelPass1);
    const Batch batch("givePass", [event = Settings::In().levelPassEvents.at(tier)](bool succeeded) {
        if (!succeeded) return;
        ADSdk::getInstance()->trackGameEvent(event, {{"count", 1}});
        ADSdk::getInstance()->sendAdjustEvent(event);
    });
    tier == 0 ? LevelsPass2021Layer::upgrdleL() : LevelsPass2021Layer::upgrdleH(2 << tier);
}

}  // namespace

void ResourceItemData::distribute(Done done, bool doubling) const {
    const Batch batch("ResourceItemData::distribute", std::move(done));
    ResourceItemData item = *this;
    if (doubling && resourceType == EN_RESOURCE_TYPE::Diamonds) item.amount *= 2;
    if (resourceType != EN_RESOURCE_TYPE::PkScore) item.give(nullptr, {true});
}

void ResourceItemData::give(const Done& done, const ResourceDisplayModel& display, const std::string& reason) const {
    GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
    const auto onPaid = [done](bool succeeded, bool) {
        if (done) done(succeeded);
    };
    switch (resourceType) {
        using enum EN_RESOURCE_TYPE;
        case Coins: return wallet->addCoin_network(amount, reason, onPaid, display);
        case Diamonds: return wallet->addDaimond_network(amount, reason, onPaid, display);
        case EnergyDrink: return wallet->addEnduranceDrink_network(amount, reason, onPaid, display);
        case PkScore: return wallet->addSnsPkScore_network(amount, reason, onPaid, display);
        case Ticket: return Cup2022DataSingleton::getInstance()->AddTicket(false, amount, nullptr, display.isShown);
        case Chest: return ChestAwardDistributer::distributeAwards_network(chestId, League2021Layer::getRankLevel());
        case EquipPieces: {
            const auto type = EN_EQUIP_TYPE(equipType);
            return giveEquip(EquipDataManager::getInstance()->getEquipPtr(type, equipIndex), amount, done, display);
        }
        case SkinEquip: return giveEquip(getEquipOfEvent(), 1, done, display);
        case LevelPass1:
        case LevelPass2:
        case LevelPass3: return givePass(resourceType);
        case None:
        case RankPoints:
        case PassStars:
        case GreenPieces:
        case BluePieces:
        case PurplePieces:
        case OrangePieces:
        case RandomCoins:
        case RandomDiamonds: return;
    }
}
