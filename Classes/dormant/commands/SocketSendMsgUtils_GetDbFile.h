#pragma once

#include "NetSystem/NetModels/Dormant.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Newer config data than those in the package. The caller is told of them; nothing is installed.
class SocketSendMsgUtils_GetDbFile : public SocketSendMsgUtils_abstract {
public:
    // The code tells why it failed.
    using OnFile = std::function<void(bool succeeded, const NetModelSpace::GetDbFile_s2c& file, int code)>;
    static void sendMsg_GetDbFile(const std::string& name, int localDBVersion, const OnFile& done);
    static void demoUse() { sendMsg_GetDbFile("demoUseEvent", 360, nullptr); }
};
