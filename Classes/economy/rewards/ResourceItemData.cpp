#include "economy/rewards/ResourceItemData.h"

#include <utility>

#include "NetSystem/connection/Batch.h"
#include "core/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/equip/EquipDataManager.h"
#include "kit/Log.h"
#include "modes/league/League2021Layer.h"

namespace {

void give(const Equip_abstract* equip, int pieces) {
    if (!equip) return Log::error("a reward consists of equipment that there isn't");
    EquipDataManager::getInstance()->distributeEquipPieces_network(equip, pieces, nullptr, {true});
}

}  // namespace

void ResourceItemData::distribute(Done done, bool doubling) const {
    const Batch batch("ResourceItemData::distribute", std::move(done));
    GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
    const ResourceDisplayModel shown = {true};
    switch (resourceType) {
        using enum EN_RESOURCE_TYPE;
        case Coins: return wallet->addCoin_network(amount, "reward", nullptr, shown);
        case Diamonds: return wallet->addDaimond_network(doubling ? 2 * amount : amount, "reward", nullptr, shown);
        case EnergyDrink: return wallet->addEnduranceDrink_network(amount, "reward", nullptr, shown);
        case Chest: return ChestAwardDistributer::distributeAwards_network(chestId, League2021Layer::getRankLevel());
        case EquipPieces:
            return give(EquipDataManager::getInstance()->getEquipPtr(EN_EQUIP_TYPE(equipType), equipIndex), amount);
        case LevelPass1:
        case LevelPass2:
        case LevelPass3:
        case Ticket:
        case SkinEquip: return Log::error("nobody can give resources of type %d yet", int(resourceType));
        default: return;
    }
}
