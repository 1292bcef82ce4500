#pragma once

#include <string>

#include "core/EquipTypes.h"

// Additions to economy/equip.
namespace equipTools {

// Initializes the equipment without a server: the player owns only the basic items, and wears them.
void initFakedNetworkDataForLocalPlay();

// ---- Names of pictures
std::string getSkillFileName(const std::string& name);
std::string getEquipIcon(EN_EQUIP_TYPE type);
std::string getEquipQualityIcon(EN_QUALITY_TYPE quality);    // small; the lowest one is green
std::string getQualityBgHighLight(EN_QUALITY_TYPE quality);  // for the selected item

}  // namespace equipTools
