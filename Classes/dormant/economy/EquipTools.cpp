/*
 * Supplies equipment data for local play and the names of equipment pictures.
 * initFakedNetworkDataForLocalPlay fills a structure like that of the network data and gives it to
 * EquipDataManager. The other functions only build file names and keep no state.
 */
#include "dormant/economy/EquipTools.h"

#include <algorithm>

#include "economy/equip/EquipDataManager.h"

void equipTools::initFakedNetworkDataForLocalPlay() {
    EquipDataManager& equips = *EquipDataManager::getInstance();
    // The first item of each kind is the basic one.
    const auto setOnlyBasicItem = [](NetModelSpace::UserEquipSkill_abstract& rows) {
        rows.ms = {{0, 0, 1, UserEquip::Worn, ACT_NEVER_HAD}};
        // The size is a separate field and must match the number of rows in `ms`.
        rows.sz = 1;
    };
    NetModelSpace::UserEquipsAndSkills all;
    setOnlyBasicItem(all.userEquipHeads);
    setOnlyBasicItem(all.userEquipBodys);
    setOnlyBasicItem(all.userEquipFoots);
    setOnlyBasicItem(all.userEquipRackets);
    setOnlyBasicItem(all.userEquipSuits);
    // Handed over in one call, after all five kinds have their row.
    equips.initNetworkData_raw(all);
}

std::string equipTools::getSkillFileName(const std::string& name) { return "Skill-" + name + ".png"; }

std::string equipTools::getEquipIcon(EN_EQUIP_TYPE type) {
    switch (type) {
        case EQUIP_HEAD: return "Body-Basic.png";
        case EQUIP_BODY: return "Shirt-Basic.png";
        case EQUIP_FOOT: return "Shoes-Basic.png";
        case EQUIP_RACKET: return "Racket-Basic.png";
        // Also covers suits, which have no case of their own.
        default: return "Body-NONE.png";
    }
}

std::string equipTools::getEquipQualityIcon(EN_QUALITY_TYPE quality) {
    // Qualities outside the range take the nearest picture, so grey gets the green one.
    return "smallICON_equipment0" + std::to_string(std::clamp(quality, QUALITY_GREEN, QUALITY_ORANGE)) + ".png";
}

std::string equipTools::getQualityBgHighLight(EN_QUALITY_TYPE quality) {
    // Indexed by the quality, so the order must follow EN_QUALITY_TYPE.
    constexpr const char* names[] = {"Gray", "Green", "Blue", "Purple", "Orange"};
    // Unlike getEquipQualityIcon, an unknown quality falls back to grey here, even one above
    // orange.
    const bool isKnown = quality >= QUALITY_GREY && quality <= QUALITY_ORANGE;
    return std::string("QualityBg") + names[isKnown ? quality : QUALITY_GREY] + ".png";
}
