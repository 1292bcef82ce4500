/*
 * Keeps the state of a single connection attempt in variables of this file, so a new request
 * replaces the callback of the one before. lookUp() stores the servers and starts a timer.
 * createSocketConnect() stops that timer and opens the socket. A step that fails ends in
 * askToRetry(), which is given the function to start again from.
 */
#include "NetSystem/login/UserLoginUtils_requestConnect.h"

#include <string>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/MyTimeTools.h"

namespace {

constexpr float pingTimeout = 10;
constexpr const char* pingTimer = "UserLoginUtils_requestConnect_ping";

std::function<void()> onConnected;
bool isLookingUp = false;
// Weak, so isBusy() becomes false by itself when the dialog is destroyed.
WeakPtr<PopUpLayerNew> retryDialog;

void askToRetry(int code, const std::string& reason, const std::function<void()>& retry) {
    PopUpLayerNew* const popUp =
        NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(code, reason, retry, retry, nullptr);
    if (popUp) retryDialog = popUp;
    NetCommonUtils::checkNetworkSettings();  // above that dialog
}

void lookUp() {
    isLookingUp = true;
    HttpUtils::setIsHandleSuccessFully(false);
    const auto onSuccess = [](const HttpCallbackData& data) {
        isLookingUp = false;
        HttpDataManager::setHttpCallbackData(data);
        // Gives the host 10 seconds to call createSocketConnect(). That function and reset()
        // cancel the timer by its name, or else the dialog would still open.
        MyTimeTools::scheduleOnce(pingTimeout, pingTimer,
                                  [](float) { askToRetry(1035, "the host has found no server", lookUp); });
    };
    HttpUtils::userLoginWithCallback(onSuccess, [](const std::string&, long status) {
        isLookingUp = false;
        askToRetry(1035, "the address lookup has failed with status " + std::to_string(status), lookUp);
    });
}

}  // namespace

void UserLoginUtils_requestConnect::requestConnectWithCallback(std::function<void()> callback) {
    onConnected = std::move(callback);
    lookUp();
}

bool UserLoginUtils_requestConnect::isBusy() { return isLookingUp || retryDialog; }

void UserLoginUtils_requestConnect::reset() {
    // A socket that opens after this finds no callback and starts nothing.
    onConnected = nullptr;
    isLookingUp = false;
    MyTimeTools::unschedule(pingTimer);
}

void UserLoginUtils_requestConnect::createSocketConnect() {
    using State = EN_WEB_SOCKET_CONNECT_CALLBACK_STATE;
    MyTimeTools::unschedule(pingTimer);
    WWebSocketUtils::getInstance()->connectWithIpAndPort(HttpDataManager::getAdressString(), [](State state) {
        // Retries the socket alone. The servers from the last lookup are kept.
        if (state == State::Failed) return askToRetry(1030, "the server can't be reached", createSocketConnect);
        // Calls a copy, so the callback may itself call reset() or set another one while it runs.
        if (const auto callback = onConnected) callback();
    });
}
