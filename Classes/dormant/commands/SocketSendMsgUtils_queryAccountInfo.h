#pragma once

#include "NetSystem/NetModels/Dormant.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Asks how many accounts a device has. The address lookup may return the same.
class SocketSendMsgUtils_queryAccountInfo : public SocketSendMsgUtils_abstract {
public:
    // Sets `isNewPlayer` if there are none.
    static void sendMsg_queryAccountInfoByImei(const std::string& name, const std::string& deviceId,
                                               Done<NetModelSpace::QueryAccountInfoResult> done);
    static inline bool isNewPlayer = false;
};
