#pragma once

#include "NetSystem/NetModels/BasicUserInfo.h"
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Commands for profile, coins, diamonds and chests that the game doesn't use.
class PlayerCommands : public SocketSendMsgUtils_abstract {
public:
    // Loads the profile only; the game gets it with the login.
    static void sendMsg_getBasicUserInfo(const std::string& name, Done<NetModelSpace::BasicUserInfo> done);
    // Set an absolute amount. The game only sends changes.
    static void sendMsg_setBasicUserInfo_ForCoinsNum(const std::string& name, int coins,
                                                     std::function<void(bool)> done);
    static void sendMsg_setBasicUserInfo_ForDiamondsNum(const std::string& name, int diamonds,
                                                        std::function<void(bool)> done);
    // Opens a chest that isn't in a slot. Requests made in `done` are sent as one batch.
    static void sendMsg_openChestDirectly(const std::string& name, int chestId, Done<NetModelSpace::OpenChest> done);
};
