#pragma once

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The player's profile, his riches and a chest, each in a way that the game doesn't need.
class PlayerCommands : public SocketSendMsgUtils_abstract {
public:
    // The profile alone; the game has it from the login.
    static void sendMsg_getBasicUserInfo(const std::string& name, Done<NetModelSpace::BasicUserInfo> done);
    // From then on the player has so many. The game adds and takes away.
    static void sendMsg_setBasicUserInfo_ForCoinsNum(const std::string& name, int coins,
                                                     std::function<void(bool)> done);
    static void sendMsg_setBasicUserInfo_ForDiamondsNum(const std::string& name, int diamonds,
                                                        std::function<void(bool)> done);
    // A chest that waits in no slot. What `done` asks of the server travels in one batch.
    static void sendMsg_openChestDirectly(const std::string& name, int chestId, Done<NetModelSpace::OpenChest> done);
};
