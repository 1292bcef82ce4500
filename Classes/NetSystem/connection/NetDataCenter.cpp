#include "NetSystem/connection/NetDataCenter.h"

#include <memory>

#include "NetSystem/connection/NetTimeSys.h"

namespace {

std::unique_ptr<NetDataCenter> instance;

}  // namespace

NetDataCenter* NetDataCenter::getInstance() {
    if (!instance) instance = std::make_unique<NetDataCenter>();
    return instance.get();
}

void NetDataCenter::destroyInstance() { instance.reset(); }

void NetDataCenter::setUserLogin(const NetModelSpace::UserLogin& login) {
    userLogin = login;
    NetTimeSys::getInstance()->onEnterGameGetTime();
}
