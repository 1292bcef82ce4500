#include "NetSystem/senders/SocketSendMsgUtils_basicUserInfo.h"

using namespace NetModelSpace;

// The profile alone; the game has it from the login.
void SocketSendMsgUtils_basicUserInfo::sendMsg_getBasicUserInfo(const std::string& name, OnProfile done) {
    ask<BasicUserInfo>("204", name, EmptyModel(), std::move(done));
}
