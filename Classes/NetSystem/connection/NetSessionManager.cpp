#include "NetSystem/connection/NetSessionManager.h"

#include <utility>

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"

namespace {

// Tries without a word and questions take turns.
struct Turns {
    bool hasTriedSilently = false;
};

}  // namespace

void NetSessionManager::reconnect(int code) {
    NetErrorAnalyticUtils::sendEvent(code, "the connection is lost");
    const WWebSocketUtils& server = *WWebSocketUtils::getInstance();
    if (server.isConnected() || NetExceptionHandler_common::isAskingForConnection()) return;
    if (!server.getIsForcedLogoutByOthersLogedIn()) return tryNextWay(code);
    NetExceptionHandler_common::popUpExceptionTips_getKickedOffByOthers(code, "the player is on another device");
}

void NetSessionManager::tryNextWay(int code) {
    if (NetExceptionHandler_errorCode::isSendingBackToLogin()) return;
    bool& hasTried = ofSession<Turns>().hasTriedSilently;
    std::exchange(hasTried, !hasTried) ? askPlayer(code) : reconnectSilently(code);
}

void NetSessionManager::reconnectSilently(int code) {
    const auto onSuccess = [] {
        ofSession<Turns>().hasTriedSilently = false;
        WWebSocketUtils::getInstance()->sendMsgAfterReconnectSucceed();
    };
    if (relogin) relogin(onSuccess, [code] { tryNextWay(code); });
}

void NetSessionManager::askPlayer(int code) {
    const auto retry = [code] { reconnectSilently(code); };
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(code, "the player is asked", retry,
                                                                               retry, nullptr);
    NetCommonUtils::checkNetworkSettings();  // above the question
}
