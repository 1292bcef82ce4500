/*
 * Decides how a lost connection comes back: by a silent sign-in, by a question to the player, or
 * by the login screen if another device took over. Each failed sign-in returns to
 * reconnectOrAsk(), which picks the next step from a flag kept for the session. A success clears
 * that flag and sends the waiting messages.
 */
#include "NetSystem/connection/NetSessionManager.h"

#include <utility>

#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetErrorAnalyticUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"

namespace {

// Silent reconnects alternate with questions to the player.
struct ReconnectState {
    bool hasTriedSilently = false;
};

}  // namespace

void NetSessionManager::reconnect(Reason reason) {
    NetErrorAnalyticUtils::sendEvent(reason, "the connection is lost");
    const WWebSocketUtils& server = *WWebSocketUtils::getInstance();
    if (server.isConnected() || NetExceptionHandler_common::isAskingToReconnect()) return;
    if (!server.getIsForcedLogoutByOthersLogedIn()) return reconnectOrAsk(reason);
    NetExceptionHandler_common::popUpExceptionTips_getKickedOffByOthers(reason, "the player is on another device");
}

void NetSessionManager::reconnectOrAsk(Reason reason) {
    if (NetExceptionHandler_errorCode::isReturningToLogin()) return;
    bool& hasTried = ofSession<ReconnectState>().hasTriedSilently;
    // Flips the flag and acts on its old value. The first loss finds false and signs in silently;
    // if that fails, it finds true and asks.
    std::exchange(hasTried, !hasTried) ? askPlayer(reason) : reconnectSilently(reason);
}

void NetSessionManager::reconnectSilently(Reason reason) {
    const auto onSuccess = [] {
        ofSession<ReconnectState>().hasTriedSilently = false;
        WWebSocketUtils::getInstance()->sendMsgAfterReconnectSucceed();
    };
    if (relogin) relogin(onSuccess, [reason] { reconnectOrAsk(reason); });
}

void NetSessionManager::askPlayer(Reason reason) {
    // Yes and closing both lead here. The flag is false by then, so a failed retry is followed by
    // one more silent attempt before the next question.
    const auto retry = [reason] { reconnectSilently(reason); };
    NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(reason, "the player is asked", retry,
                                                                               retry, nullptr);
    NetCommonUtils::checkNetworkSettings();  // above the question
}
