/*
 * Passes a reward on to the code for its kind, which does the actual giving. distribute() is the
 * usual way and turns on the display; give() leaves that choice to the caller.
 */
#include "economy/rewards/ResourceItemData.h"

#include <utility>

#include "NetSystem/connection/Batch.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/RewardKinds.h"

void ResourceItemData::distribute(Done done, bool doubling) const {
    const Batch batch("ResourceItemData::distribute", std::move(done));
    ResourceItemData item = *this;
    // Changes a copy, as the reward itself is const: 50 diamonds are given as 100.
    if (doubling && resourceType == EN_RESOURCE_TYPE::Diamonds) item.amount *= 2;
    // No callback is passed here, because the batch already holds `done`.
    if (resourceType != EN_RESOURCE_TYPE::PkScore) item.give(nullptr, {true});
}

void ResourceItemData::give(const Done& done, const ResourceDisplayModel& display, const std::string& reason) const {
    RewardKind::of(resourceType).give(*this, done, display, reason);
}

const Equip_abstract* ResourceItemData::getEquip() const {
    // Checked first because for other rewards the type and index are just their default 0.
    if (resourceType != EN_RESOURCE_TYPE::EquipPieces) return nullptr;
    return EquipDataManager::getInstance()->getEquipPtr(EN_EQUIP_TYPE(equipType), equipIndex);
}
