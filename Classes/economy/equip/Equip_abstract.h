#pragma once

#include <string>

#include "NetSystem/senders/SocketSendMsgUtils_EquipsAndSkillsNew.h"
#include "core/EquipTypes.h"

struct EquipNameWithSex {
    std::string name;
    bool isForWomen = false;
};

// Config data of an item of equipment.
struct EquipStatic {
    // The name of one of its two parts: clothes are shirt and pants, shoes come with socks.
    EquipNameWithSex getPart(size_t index, bool male) const;
    // The name for its picture.
    std::string myGetName(bool male) const { return getPart(0, male).name; }
    // In lists, owned champion items come before orange ones.
    bool isChampion() const { return modelName == "Champion"; }

    EN_EQUIP_TYPE type = EQUIP_NONE;
    std::string rawName;    // both parts, the women's variant after a "|": "Sport_Sport|Sport"
    std::string modelName;  // "Sport"
    EN_QUALITY_TYPE quality = QUALITY_GREY;
    EN_PROPERTY_TYPE propertyType = PROPERTY_NONE;  // only for display; the equipment type decides what improves
    int propertyValue = 0;
    int propertyDelta = 0;  // per level
    int resourceId = 0;
};

// An item of equipment with the player's state of it. EquipDataManager owns all of them and alone changes them;
// pointers stay valid for the session.
struct Equip_abstract : UserEquip {
    bool isOwned() const { return useState >= Owned; }
    bool isWorn() const { return useState >= Worn; }
    // In the language of the game.
    std::string getDisplayName() const;

    // ---- Levels count from 0, and are shown from 1 on. Headwear and suits have only one.
    int getMaxLevel() const;
    bool isMaxLevel() const { return level >= getMaxLevel(); }
    // ---- The cost of the next level; 0 on the last one
    int getUpgradeCoin() const;
    int getUpgradePiece() const;
    bool isPiecesEnoughToUpgrade() const { return !isMaxLevel() && pieces >= getUpgradePiece(); }
    // True when more pieces would be of no use.
    bool isMaxCountPiece() const;

    int getCurrentLevelPropertyValue() const { return getLevelPropertyValue(level); }
    int getLevelPropertyValue(int level) const { return info.propertyValue + level * info.propertyDelta; }

    EquipStatic info;
};
