#pragma once

#include <string>

#include "core/EquipTypes.h"

// More of what economy/equip has.
namespace equipTools {

// For whoever plays without a server: the player has what he stands in, and nothing else.
void initFakedNetworkDataForLocalPlay();

// ---- Names of pictures
std::string getSkillFileName(const std::string& name);
std::string getEquipIcon(EN_EQUIP_TYPE type);                // of a kind
std::string getEquipQualityIcon(EN_QUALITY_TYPE quality);    // small, from green on
std::string getQualityBgHighLight(EN_QUALITY_TYPE quality);  // behind what is chosen

}  // namespace equipTools
