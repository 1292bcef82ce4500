/*
 * Keeps the session's sign-in reply; storing a new one also makes NetTimeSys run its step for
 * entering the game.
 */
#include "NetSystem/connection/NetDataCenter.h"

#include "NetSystem/connection/NetTimeSys.h"
#include "core/Session.h"

NetDataCenter* NetDataCenter::getInstance() { return &ofSession<NetDataCenter>(); }

void NetDataCenter::setUserLogin(const NetModelSpace::UserLogin& login) {
    userLogin = login;
    NetTimeSys::getInstance()->onEnterGameGetTime();
}
