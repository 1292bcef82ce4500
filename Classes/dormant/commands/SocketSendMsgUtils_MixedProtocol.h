#pragma once

#include <map>

#include "NetSystem/connection/SocketSendMsgUtils.h"

// Sends several commands in one message. Replaced by batches (Batch.h).
class SocketSendMsgUtils_MixedProtocol : public SocketSendMsgUtils_abstract {
public:
    // Data of the commands as JSON, by command number. The replies have the same form.
    using Commands = std::map<std::string, std::string>;
    static void sendMsg_MixedProtocol(const std::string& name, const Commands& commands, Done<Commands> done);

    // Examples: the same three commands, as a string and as a map.
    static void demoUse00();
    static void demoUse01();
};
