/*
 * Turns a chest into rewards: looks up its contents, then grants coins and pieces within one
 * batch. The batch reports once for the whole chest, so the single grants pass no callback of
 * their own.
 */
#include "economy/chests/ChestAwardDistributer.h"

#include <algorithm>
#include <utility>

#include "NetSystem/connection/Batch.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceDisplayManager.h"

int ChestAwardDistributer::withBonus(int pieces, float bonus) {
    // The cast cuts off fractions: 5 pieces with a bonus of 0.5 make 7.5, so 7. A negative bonus
    // counts as 0.
    return int(float(pieces) * std::max(bonus, 0.0f) + float(pieces));
}

void ChestAwardDistributer::distributeAwards_network(int chestId, int rankLvl, std::function<void(bool)> done,
                                                     std::function<void()> onShown, float bonus) {
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(chestId, rankLvl);
    const Batch batch("distributeAwards_network",
                      [done = std::move(done), picture = chest.getChestFileName()](bool succeeded) {
                          // The chest opens before `done` runs, and only if the batch succeeded.
                          if (succeeded) ResourceDisplayManager::getInstance()->openChest(picture);
                          if (done) done(succeeded);
                      });
    GameDataBaseManager::getInstance()->addCoin_network(chest.coinNum, "chest", nullptr, {true, std::move(onShown)});
    for (const auto& [quality, pieces] : chest.equips) {
        EquipDataManager* const equips = EquipDataManager::getInstance();
        const Equip_abstract* const equip = equips->getEquipPtrWithQuality(quality, false);
        // A quality for which no item is found is skipped; the rest of the chest is still granted.
        if (equip) equips->distributeEquipPieces_network(equip, withBonus(pieces, bonus), nullptr, {true});
    }
}
