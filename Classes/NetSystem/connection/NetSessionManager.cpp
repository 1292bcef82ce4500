#include "NetSystem/connection/NetSessionManager.h"

#include <utility>

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"
#include "ui/base/CommonUtils.h"

namespace {

// Tries without a word and questions take turns.
struct Turns {
    bool hasTriedSilently = false;
};

}  // namespace

void NetSessionManager::reconnect(int code) {
    NetErrorAnalyticUtils::sendEvent(code, "the connection is lost");
    if (NetExceptionHandler_common::isAskingForConnection()) return;
    bool& hasTried = ofSession<Turns>().hasTriedSilently;
    std::exchange(hasTried, !hasTried) ? askPlayer(code) : reconnectSilently(code);
}

void NetSessionManager::reconnectSilently(int code) {
    const auto onSuccess = [] {
        ofSession<Turns>().hasTriedSilently = false;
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
