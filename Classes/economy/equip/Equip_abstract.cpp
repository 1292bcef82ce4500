/*
 * Derives names, level limits and upgrade costs from an item's config data and the player's state
 * of it.
 */
#include "economy/equip/Equip_abstract.h"

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"

EquipNameWithSex EquipStatic::getPart(size_t index, bool male) const {
    // In "Sport_Sport|Sport", part 0 is "Sport" and part 1 is "Sport|Sport". Without a "_" both
    // parts are the whole name, because npos + 1 wraps to 0.
    const std::string part = index == 0 ? rawName.substr(0, rawName.find('_')) : rawName.substr(rawName.find('_') + 1);
    const size_t other = part.find('|');
    if (male || other == std::string::npos) return {part.substr(0, other)};
    return {part.substr(other + 1), true};
}

std::string Equip_abstract::getDisplayName() const {
    return EquipCommonTools::getEquipName_multiLanguage(info.type, info.modelName);
}

// 9 is the last level counted from 0, so there are ten.
int Equip_abstract::getMaxLevel() const { return info.type == EQUIP_HEAD || info.type == EQUIP_SUIT ? 0 : 9; }

int Equip_abstract::getUpgradeCoin() const {
    return isMaxLevel() ? 0 : EquipDataManager::getInstance()->getUpgradeData(level, info.quality).coins;
}

int Equip_abstract::getUpgradePiece() const {
    return isMaxLevel() ? 0 : EquipDataManager::getInstance()->getUpgradeData(level, info.quality).pieces;
}

// An item with a single level needs just one piece; for others the cost drops to 0 on the last
// level.
bool Equip_abstract::isMaxCountPiece() const { return getMaxLevel() == 0 ? pieces > 0 : getUpgradePiece() == 0; }
