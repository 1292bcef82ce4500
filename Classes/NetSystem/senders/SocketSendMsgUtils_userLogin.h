#pragma once

#include "NetSystem/NetModels/UserLogin.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The sign-in at the game server, before which it answers nothing else.
class SocketSendMsgUtils_userLogin : public SocketSendMsgUtils_abstract {
public:
    // What versions and system the request tells is filled in here. The player counts as signed in when `done` hears of
    // it.
    static void sendMsg_userLogin(const std::string& name, NetModelSpace::UserLoginParameter request,
                                  Done<NetModelSpace::UserLogin> done, SendFlags flags = {});
};
