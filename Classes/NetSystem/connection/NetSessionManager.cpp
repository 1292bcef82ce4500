#include "NetSystem/connection/NetSessionManager.h"

#include <utility>

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "ui/base/CommonUtils.h"

void NetSessionManager::reconnect(int code) {
    NetErrorAnalyticUtils::sendEvent(code, "the connection is lost");
    if (NetExceptionHandler_common::isAskingForConnection()) return;
    std::exchange(hasTriedSilently, !hasTriedSilently) ? askPlayer(code) : reconnectSilently(code);
}

void NetSessionManager::reconnectSilently(int code) {
    const auto onSuccess = [] {
        hasTriedSilently = false;
        WWebSocketUtils::getInstance()->sendMsgAfterReconnectSucceed();
    };
    if (relogin) relogin(onSuccess, [code] { reconnect(code); });
}

void NetSessionManager::askPlayer(int code) {
    const auto leave = [] { CommonUtils::transToLoginScene(false); };
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(
        code, "the player is asked", [code] { reconnectSilently(code); }, leave, nullptr);
    NetCommonUtils::checkNetworkSettings();  // above the question
}
