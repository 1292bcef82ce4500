#include "economy/chests/ChestAwardDistributer.h"

#include <utility>

#include "NetSystem/connection/Batch.h"
#include "core/GameDataBaseManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "kit/Log.h"

void ChestAwardDistributer::distributeAwards_network(int chestId, int rankLvl, std::function<void(bool)> done,
                                                     std::function<void()> onShown, float) {
    const Batch batch("distributeAwards_network", std::move(done));
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(chestId, rankLvl);
    GameDataBaseManager::getInstance()->addCoin_network(chest.coinNum, "chest", nullptr, {true, std::move(onShown)});
    if (!chest.equips.empty()) Log::error("nobody can give the pieces of chest %d yet", chestId);
}
