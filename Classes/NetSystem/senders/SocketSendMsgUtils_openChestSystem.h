#pragma once

#include <vector>

#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Commands for the slots of won chests. `holderId` is the slot, from 0. If the reply has a status, that tells whether
// the server has accepted the command; `succeeded` only means that it has replied without an error code.
class SocketSendMsgUtils_openChestSystem : public SocketSendMsgUtils_abstract {
public:
    static void sendMsg_openChestAtMenuChestScene(const std::string& name, int holderId,
                                                  NetModelSpace::ChestHolder::EN_OPEN_CHEST_TYPE openChestType,
                                                  Done<NetModelSpace::OpenChest> done);

    // The reply has the slot that the server has chosen.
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
