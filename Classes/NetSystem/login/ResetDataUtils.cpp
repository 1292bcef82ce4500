#include "NetSystem/login/ResetDataUtils.h"

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/login/UserLoginUtils_requestConnect.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "app/ADSdk.h"
#include "core/GameDataBaseManager.h"
#include "core/Global.h"
#include "core/Session.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"
#include "ui/base/FlyingObjectsMgr.h"

void ResetDataUtils::resetAllData() {
    Events::In().removeAll();
    Session::end();
    resetData_PartA();
    resetData_PartB();
}

// Network and player.
void ResetDataUtils::resetData_PartA() {
    HttpDataManager::resetWhenSwitchAccount();
    WWebSocketUtils::getInstance()->cleanSomeDataWhenRelogin();
    NetDataCenter::destroyInstance();
    UserLoginUtils_requestConnect::reset();
    UserDefaultNetDataCenter::destroyInstance();
    NetSessionManager::reloginWhenSwitchAccount();
    NetRequestAnim_singleton::destroyInstance();
    NetExceptionHandler_errorCode::resetWhenSwitchAccount();
    GameDataBaseManager::releaseInstance();
    NetTimerCenter::destroyInstance();
    FlyingObjectsMgr::destroyInstance();
}

// What the game has made of them.
void ResetDataUtils::resetData_PartB() {
    Global::destroyInstance();
    ADSdk::destroyInstance();
    KeyValueStore::set("LeagueKey", 0);
}
