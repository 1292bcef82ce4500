#pragma once

#include <map>
#include <string>

#include "NetSystem/NetModels/Chests.h"
#include "core/EquipTypes.h"

// What a chest looks like.
enum class EN_CHEST_STYLE : int { Wood, Silver, Gold, Purple, Orange, ShopBlue, ShopPurple, ShopOrange };

// Config data of a chest type in one league. RID is 0 when there is no such chest.
struct ChestInfoModel {
    std::string getChestStyleCsbFilePath() const;
    std::string getChestFileName() const;

    int RID = 0;
    int rankLevel = 0;
    EN_CHEST_STYLE chestLevel = EN_CHEST_STYLE::Wood;
    int unlockTime = 0;  // in minutes
    int gem = 0;         // diamonds to open it before unlocking has begun
    int coinNum = 0;
    std::map<EN_QUALITY_TYPE, int> equips;  // pieces by quality
};

// One of the player's chest slots: the server's record, and the config data of the chest in it.
struct UserChestInfoModel : NetModelSpace::UserChestInfoModel {
    enum OpenState { Locked, Unlocking, Ready };

    UserChestInfoModel() = default;
    explicit UserChestInfoModel(const NetModelSpace::UserChestInfoModel& slot);

    bool isHoldingChest() const { return isUnlocked && hasChest; }
    bool isUnlockedSlotYetNoChest() const { return isUnlocked && !hasChest; }
    OpenState getChestOpenStateWhenHasChest() const;
    // -1 without a chest.
    int getLeftedTimeInSecondsToUnlock() const;
    // Price in diamonds of opening the chest now: one less for every five minutes of unlocking. 999 without a chest.
    int openNowNeededDiamonsCount() const;

    ChestInfoModel chestInfo;
    bool isNew = false;  // the menu hasn't shown its arrival yet
    bool isRequestPending = false;
};
