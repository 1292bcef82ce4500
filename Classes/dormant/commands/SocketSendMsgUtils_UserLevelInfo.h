#pragma once

#include "NetSystem/NetModels/Dormant.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Loads and saves the player's levels and trophies, in tables on the server.
class SocketSendMsgUtils_UserLevelInfo : public SocketSendMsgUtils_abstract {
public:
    using Rows = std::vector<NetModelSpace::UserLevelInfo>;

    // Sorted by ID.
    static void sendMsg_UserLevelInfo_getModelsArray(const std::string& name, const std::string& table, int type,
                                                     Done<Rows> done);
    static void sendMsg_UserTrophy_updateModels(const std::string& name, const std::string& table, int type,
                                                const Rows& rows, std::function<void(bool)> done);
};
