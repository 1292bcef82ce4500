#pragma once

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The sign-in at the game server, which must come before any other command.
class SocketSendMsgUtils_userLogin : public SocketSendMsgUtils_abstract {
public:
    // Fills in the versions and the operating system. The player is signed in when `done` runs.
    static void sendMsg_userLogin(const std::string& name, NetModelSpace::UserLoginParameter request,
                                  Done<NetModelSpace::UserLogin> done, SendFlags flags = {});
};
