#pragma once

#include <string>

#include "core/EquipTypes.h"
#include "engine/base/Geometry.h"

struct EquipStatic;

// Names, pictures and colours of equipment.
class EquipCommonTools {
public:
    // ---- Names, in the language of the game
    static std::string getEquipName_multiLanguage(EN_EQUIP_TYPE type, const std::string& modelName);
    static std::string getEquipTypeName_multiLanguage(EN_EQUIP_TYPE type);
    static std::string getEquipPropertyName_multiLanguage(EN_PROPERTY_TYPE type);
    static int getQualityTypeTextId(EN_QUALITY_TYPE quality);

    // ---- Pictures
    static std::string getEquipFileName(EN_EQUIP_TYPE type, const std::string& name);
    // The variant for the player's sex.
    static std::string getEquipFileName(const EquipStatic& info);
    static std::string getQualityBgFileName(EN_QUALITY_TYPE quality, bool shadow);
    // A shirt in the colour of the quality, where the item isn't known yet; "" for grey.
    static std::string getEquipQualityIconNode(EN_QUALITY_TYPE quality);

    // ---- Colours of backgrounds and texts
    static Color3B getQualityTypeColor(EN_QUALITY_TYPE quality);
    static Color3B getQualityTypeTextColor(EN_QUALITY_TYPE quality);
};
