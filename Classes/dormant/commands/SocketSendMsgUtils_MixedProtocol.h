#pragma once

#include <map>

#include "NetSystem/connection/SocketSendMsgUtils.h"

// Several commands in one message, the former way. Batches (Batch.h) have taken its place.
class SocketSendMsgUtils_MixedProtocol : public SocketSendMsgUtils_abstract {
public:
    // The data of each command by its number, as JSON; the replies come the same way.
    using Commands = std::map<std::string, std::string>;
    static void sendMsg_MixedProtocol(const std::string& name, const Commands& commands, Done<Commands> done);

    // The same three commands, as a text and as a map.
    static void demoUse00();
    static void demoUse01();
};
