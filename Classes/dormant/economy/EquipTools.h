#pragma once

#include <string>

#include "core/EquipTypes.h"

// Functions for equipment that the game doesn't use.
namespace equipTools {

// Initializes the equipment without a server: the player owns only the basic items, and wears them.
void initFakedNetworkDataForLocalPlay();

// ---- Picture names
std::string getSkillFileName(const std::string& name);
std::string getEquipIcon(EN_EQUIP_TYPE type);
std::string getEquipQualityIcon(EN_QUALITY_TYPE quality);    // small; grey items have the green one
std::string getQualityBgHighLight(EN_QUALITY_TYPE quality);  // for the selected item

}  // namespace equipTools
