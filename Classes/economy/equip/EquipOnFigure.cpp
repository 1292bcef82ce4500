// How EquipDataManager dresses the players' figures.

#include "economy/equip/DressUp.h"
#include "economy/equip/EquipDataManager.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"

void EquipDataManager::makeSpineWearing(Skeleton* skeleton, const CharacterData* character) {
    if (character) DressUp::setRole(skeleton, character->role);
}

void EquipDataManager::wearSelf(Skeleton* skeleton) { makeSpineWearing(skeleton, Global::In().playerCharacter); }

void EquipDataManager::tryEquip(Skeleton* skeleton, const Equip_abstract* equip) {
    const RefPtr<CharacterData> player = Global::In().playerCharacter;
    if (!player) return;
    S2CRoles role = player->role;
    role.equips.resize(EQUIP_SUIT + 1);
    role.equips[size_t(equip->info.type)].equipId = equip->index;
    DressUp::setRole(skeleton, role);
}
