#pragma once

#include <vector>

#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The slots in which won chests wait. `holderId` is the slot, from 0. Success means that the server has answered; where
// the reply has a status, that one tells whether it agreed.
class SocketSendMsgUtils_openChestSystem : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_openChestAtMenuChestScene(const std::string& name, int holderId,
                                                  NetModelSpace::ChestHolder::EN_OPEN_CHEST_TYPE openChestType,
                                                  Done<NetModelSpace::OpenChest> done);

    // The reply names the slot that has taken the chest.
    static void sendMsg_insertChest(const std::string& name, int chestId, int rankLvl,
                                    Done<NetModelSpace::UserChestInfoModel> done);
    static void sendMsg_startUnlockChest(const std::string& name, int holderId,
                                         Done<NetModelSpace::UserChestInfoModel> done);
    static void sendMsg_speedOpenChest(const std::string& name, int holderId, int tSeconds,
                                       Done<NetModelSpace::SpeedOpenChest> done);
    static void sendMsg_unlockChestSlot(const std::string& name, int holderId,
                                        Done<NetModelSpace::UnlockChestSlot> done);
    static void sendMsg_getUserChestInfoModelsArray(const std::string& name,
                                                    Done<std::vector<NetModelSpace::UserChestInfoModel>> done);
};
