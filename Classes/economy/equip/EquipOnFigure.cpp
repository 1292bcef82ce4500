// The part of EquipDataManager that dresses figures.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/login/PlayerName.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/DressUp.h"
#include "economy/equip/EquipDataManager.h"

void EquipDataManager::makeSpineWearing(Skeleton* skeleton, const S2CRoles& role) { DressUp::setRole(skeleton, role); }

// The session may have ended, and its database be closed, while a screen is still being destroyed.
void EquipDataManager::wearSelf(Skeleton* skeleton) {
    if (GameDataBaseManager::getInstance()->isOpen()) makeSpineWearing(skeleton, getSelf());
}

void EquipDataManager::tryEquip(Skeleton* skeleton, const Equip_abstract* equip) {
    S2CRoles role = getSelf();
    role.equips.at(size_t(equip->info.type)).equipId = equip->index;
    makeSpineWearing(skeleton, role);
}

S2CRoles EquipDataManager::getSelf() {
    const NetModelSpace::BasicUserInfo& user = NetDataCenter::getInstance()->getUserInfo();
    S2CRoles self;
    self.male = isMale();
    self.nick = user.Name;
    self.bodyColor = user.BodyColor;
    self.hairColor = user.HairColor;
    self.equips = getInstance()->getWornEquips();
    return self;
}
