#pragma once

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The sign-in at the game server. Only the request for the server's time works without it.
class SocketSendMsgUtils_userLogin : public SocketSendMsgUtils_abstract {
public:
    // Fills in the versions and other common members. After a success, the player is signed in before `done` runs.
    static void sendMsg_userLogin(const std::string& name, NetModelSpace::UserLoginParameter request,
                                  Done<NetModelSpace::UserLogin> done, SendFlags flags = {});
};
