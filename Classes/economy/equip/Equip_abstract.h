#pragma once

#include <string>

#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"
#include "core/EquipTypes.h"

struct EquipNameWithSex {
    std::string name;
    bool ofWomen = false;
};

// What a piece of equipment is, the same for everybody.
struct EquipStatic {
    // Of one of the places that it dresses: clothes are shirt and pants, shoes come with socks.
    EquipNameWithSex getPart(size_t place, bool male) const;
    // For its picture.
    std::string myGetName(bool male) const { return getPart(0, male).name; }
    // Champions stand before everything else that one has.
    bool isChampion() const { return modelName == "Champion"; }

    EN_EQUIP_TYPE type = EQUIP_NONE;
    std::string rawName;    // all places, and what women wear there behind a "|": "Sport_Sport|Sport"
    std::string modelName;  // "Sport"
    EN_QUALITY_TYPE quality = QUALITY_GREY;
    EN_PROPERTY_TYPE propertyType = PROPERTY_NONE;  // for its card; the kind decides what it helps in
    int propertyValue = 0;
    int propertyDelta = 0;  // more on each level
    int resourceId = 0;
};

// A piece of equipment, and what the player has of it. EquipDataManager owns them all and alone changes them; they stay
// where they are as long as the player does.
struct Equip_abstract : UserEquip {
    bool isOwned() const { return useState >= Owned; }
    bool isWorn() const { return useState >= Worn; }
    // In the language of the game.
    std::string getDisplayName() const;

    // ---- Levels count from 0, and are shown from 1 on. Headwear and suits have only one.
    int getMaxLevel() const;
    bool isMaxLevel() const { return level >= getMaxLevel(); }
    // What the next level costs; nothing on the last one.
    int getUpgradeCoin() const;
    int getUpgradePiece() const;
    bool isPiecesEnoughToUpgrade() const { return !isMaxLevel() && pieces >= getUpgradePiece(); }
    // More pieces would be of no use.
    bool isMaxCountPiece() const;

    int getCurrentLevelPropertyValue() const { return getLevelPropertyValue(level); }
    int getLevelPropertyValue(int level) const { return info.propertyValue + level * info.propertyDelta; }

    EquipStatic info;
};
