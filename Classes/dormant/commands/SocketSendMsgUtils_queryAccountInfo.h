#pragma once

#include "NetSystem/NetModels/Dormant.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// How many accounts a device has. The look-up of the game server tells the same.
class SocketSendMsgUtils_queryAccountInfo : public SocketSendMsgUtils_abstract {
public:
    // From a device without any comes a new player.
    static void sendMsg_queryAccountInfoByImei(const std::string& name, const std::string& deviceId,
                                               Done<NetModelSpace::QueryAccountInfoResult> done);
    static inline bool isNewPlayer = false;
};
