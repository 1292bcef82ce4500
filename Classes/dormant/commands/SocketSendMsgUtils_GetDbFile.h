#pragma once

#include "NetSystem/NetModels/Dormant.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Requests config data newer than `localDBVersion`, and passes them to the caller without installing them.
class SocketSendMsgUtils_GetDbFile : public SocketSendMsgUtils_abstract {
public:
    // `code` is the error code of a failure.
    using OnFile = std::function<void(bool succeeded, const NetModelSpace::GetDbFile_s2c& file, int code)>;
    static void sendMsg_GetDbFile(const std::string& name, int localDBVersion, const OnFile& done);
    static void demoUse() { sendMsg_GetDbFile("demoUseEvent", 360, nullptr); }
};
