#pragma once

#include <map>
#include <string>

#include "NetSystem/NetModels/Chests.h"
#include "core/EquipTypes.h"

// What a chest looks like.
enum class EN_CHEST_STYLE : int { Wood, Silver, Gold, Purple, Orange, ShopBlue, ShopPurple, ShopOrange };

// A kind of chest, as it is in one of the leagues. Without an RID there is none.
struct ChestInfoModel {
    std::string getChestStyleCsbFilePath() const;
    std::string getChestFileName() const;

    int RID = 0;
    int rankLevel = 0;
    EN_CHEST_STYLE chestLevel = EN_CHEST_STYLE::Wood;
    int unlockTime = 0;  // in minutes
    int gem = 0;         // diamonds to open it at once
    int coinNum = 0;
    std::map<EN_QUALITY_TYPE, int> equips;  // pieces
};

// One of the player's slots: what the server knows of it, and the chest that lies there.
struct UserChestInfoModel : NetModelSpace::UserChestInfoModel {
    enum OpenState { Locked, Unlocking, Ready };

    UserChestInfoModel() = default;
    explicit UserChestInfoModel(const NetModelSpace::UserChestInfoModel& slot);

    bool isHoldingChest() const { return isUnlocked && hasChest; }
    bool isUnlockedSlotYetNoChest() const { return isUnlocked && !hasChest; }
    OpenState getChestOpenStateWhenHasChest() const;
    // -1 without a chest.
    int getLeftedTimeInSecondsToUnlock() const;
    // What opening the chest at once costs now: a diamond less for every five minutes that it has unlocked.
    int openNowNeededDiamonsCount() const;

    ChestInfoModel chestInfo;
    bool isNew = false;         // the menu has still to show how the chest comes
    bool isAskedAbout = false;  // the server has still to answer
};
