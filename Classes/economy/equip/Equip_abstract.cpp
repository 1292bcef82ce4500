#include "economy/equip/Equip_abstract.h"

#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"

std::string EquipStatic::myGetName(bool male) const {
    const std::string first = rawName.substr(0, rawName.find('_'));
    const size_t other = first.find('|');
    return male || other == std::string::npos ? modelName : first.substr(other + 1);
}

std::string Equip_abstract::getDisplayName() const {
    return EquipCommonTools::getEquipName_multiLanguage(info.type, info.modelName);
}

int Equip_abstract::getMaxLevel() const { return info.type == EQUIP_HEAD || info.type == EQUIP_SUIT ? 0 : 9; }

int Equip_abstract::getUpgradeCoin() const {
    return isMaxLevel() ? 0 : EquipDataManager::getInstance()->getUpgradeData(level, info.quality).coins;
}

int Equip_abstract::getUpgradePiece() const {
    return isMaxLevel() ? 0 : EquipDataManager::getInstance()->getUpgradeData(level, info.quality).pieces;
}

bool Equip_abstract::isMaxCountPiece() const { return getMaxLevel() == 0 ? pieces > 0 : getUpgradePiece() == 0; }
