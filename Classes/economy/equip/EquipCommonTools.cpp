/*
 * Maps equipment types and qualities to text ids, picture names and colours. The data per quality
 * sits in one table that is read through a clamping lookup, so the quality functions share the
 * same fallback for values out of range. The prefix per type serves both the text lookup and the
 * picture names. No state is kept here, but the overload for EquipStatic depends on isMale().
 */
#include "economy/equip/EquipCommonTools.h"

#include <algorithm>
#include <iterator>

#include "NetSystem/login/PlayerName.h"
#include "core/MultiLanguageUtils.h"
#include "economy/equip/Equip_abstract.h"

namespace {

struct Quality {
    int textId;
    const char* background;
    const char* icon;
    Color3B colour, textColour;
};

// Indexed by the value of EN_QUALITY_TYPE, so the rows have to keep the order of the enum, with
// orange last.
constexpr Quality qualities[] = {
    {text::common, "EquipBgGray", "", {31, 27, 24}, {255, 255, 255}},
    {text::common, "EquipBgGreen", "green", {66, 97, 27}, {111, 202, 3}},
    {text::rare, "EquipBgBlue", "blue", {20, 105, 134}, {45, 182, 191}},
    {text::epic, "EquipBgPurple", "purple", {91, 75, 140}, {183, 135, 255}},
    {text::legendary, "EquipBgOrange", "orange", {255, 163, 0}, {255, 174, 0}},
};

// A quality below 0 gives the first row, one above QUALITY_ORANGE the orange row.
const Quality& of(EN_QUALITY_TYPE quality) { return qualities[std::clamp<int>(quality, 0, QUALITY_ORANGE)]; }

constexpr const char* shared = "Riruvudur/ShareRes/res/";

// The prefix of picture files and of names in the text table.
std::string getTypeName(EN_EQUIP_TYPE type) {
    // A type without a case gets an empty prefix, so the picture for the name "3" would be
    // "-3.png".
    switch (type) {
        case EQUIP_HEAD:
        case EQUIP_SUIT: return "Body";
        case EQUIP_BODY: return "Shirt";
        case EQUIP_FOOT: return "Shoes";
        case EQUIP_RACKET: return "Racket";
        default: return "";
    }
}

}  // namespace

std::string EquipCommonTools::getEquipName_multiLanguage(EN_EQUIP_TYPE type, const std::string& modelName) {
    return getEquipName(getTypeName(type) + modelName);
}

std::string EquipCommonTools::getEquipTypeName_multiLanguage(EN_EQUIP_TYPE type) {
    constexpr int textIds[] = {text::headwear, text::clothes, text::shoes, text::racket, text::outfit};
    return type >= 0 && size_t(type) < std::size(textIds) ? getStringWithId(textIds[type]) : "";
}

std::string EquipCommonTools::getEquipPropertyName_multiLanguage(EN_PROPERTY_TYPE type) {
    // The 0 is a filler that shifts the list by one, so that the type itself can be the index.
    constexpr int textIds[] = {0, text::precision, text::stamina, text::speed, text::allProperties};
    return type > PROPERTY_NONE && type < std::ssize(textIds) ? getStringWithId(textIds[type]) : "";
}

int EquipCommonTools::getQualityTypeTextId(EN_QUALITY_TYPE quality) { return of(quality).textId; }

std::string EquipCommonTools::getEquipFileName(EN_EQUIP_TYPE type, const std::string& name) {
    return getTypeName(type) + "-" + name + ".png";
}

std::string EquipCommonTools::getEquipFileName(const EquipStatic& info) {
    return getEquipFileName(info.type, info.myGetName(isMale()));
}

std::string EquipCommonTools::getQualityBgFileName(EN_QUALITY_TYPE quality, bool shadow) {
    return std::string(shared) + of(quality).background + (shadow ? "" : "NoShadow") + ".png";
}

std::string EquipCommonTools::getEquipQualityIconNode(EN_QUALITY_TYPE quality) {
    const std::string icon = of(quality).icon;
    return icon.empty() ? "" : shared + ("Equipment-icon-" + icon + ".png");
}

Color3B EquipCommonTools::getQualityTypeColor(EN_QUALITY_TYPE quality) { return of(quality).colour; }
Color3B EquipCommonTools::getQualityTypeTextColor(EN_QUALITY_TYPE quality) { return of(quality).textColour; }
