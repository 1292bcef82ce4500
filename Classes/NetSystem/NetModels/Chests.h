#pragma once

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// The five slots in which won chests wait to be opened.
namespace NetModelSpace {

struct UserChestInfoModel : NetModel_abstract {
    int holderId = 0;  // the slot, from 0
    bool hasChest = false;
    int startOpenTime = 0;  // server time in seconds; 0 until the chest starts to unlock
    int chestId = 0;
    int rankLvl = 1;
    bool isUnlocked = false;  // the slot, not the chest
    int diamondNum = 0;       // price of the slot
    JSON_FIELDS(holderId, hasChest, startOpenTime, chestId, rankLvl, isUnlocked, diamondNum)
};

struct Data_userChestInfoModels : NetModel_abstract {
    std::vector<UserChestInfoModel> userChestInfoModels;
    JSON_FIELDS(userChestInfoModels)
};

struct OpenChestParameter : NetModel_abstract {
    int chestId = 0;
    JSON_FIELDS(chestId)
};

struct ChestHolder : NetModel_abstract {
    enum EN_OPEN_CHEST_TYPE : unsigned { NotOpen, Open = 100 };

    int holderId = 0;
    EN_OPEN_CHEST_TYPE openChestType{};
    JSON_FIELDS(holderId, openChestType)
};

struct InsertChestParameter : NetModel_abstract {
    int chestId = 0;
    int rankLvl = 0;
    JSON_FIELDS(chestId, rankLvl)
};

struct SpeedOpenChestParameter : NetModel_abstract {
    int holderId = 0;
    int tSeconds = 0;
    JSON_FIELDS(holderId, tSeconds)
};

struct SpeedOpenChest : NetModel_abstract {
    bool status = false;
    JSON_FIELDS(status)
};

struct SpecificEquip : NetModel_abstract {
    int equipId = 0;
    int equipType = 0;
    bool transToBlocks = false;
    int blocksNum = 0;
    JSON_FIELDS(equipId, equipType, transToBlocks, blocksNum)
};

// The server leaves the contents empty, since the game determines them.
struct OpenChest : NetModel_abstract {
    int costDiamonds = 0;
    int coinsNum = 0;
    int diamondsNum = 0;
    int ticketsNum = 0;
    std::vector<SpecificEquip> specificEquips;
    JSON_FIELDS(costDiamonds, coinsNum, diamondsNum, ticketsNum, specificEquips)
};

struct Cost : NetModel_abstract {
    int coinsNum = 0;
    int ticketsNum = 0;
    int diamondsNum = 0;
    JSON_FIELDS(coinsNum, ticketsNum, diamondsNum)
};

struct UnlockChestSlot : NetModel_abstract {
    explicit UnlockChestSlot(bool status = false) : status(status) {}

    bool status;
    Cost cost;
    JSON_FIELDS(status, cost)
};

}  // namespace NetModelSpace
