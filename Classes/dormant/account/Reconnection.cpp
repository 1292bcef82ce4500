/*
 * Repeats the automatic sign-in for as long as it fails and the player picks retry, since the
 * pop-up gets this same function; success ends in signedInEvent.
 */
#include "dormant/account/Reconnection.h"

#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "engine/loop/Events.h"

void reconnectAutomatically() {
    const auto onSuccess = [] { Events::In().dispatch(signedInEvent); };
    UserLoginUtils_autoLogin::autoLoginWhenLostConnectionWithCallback(onSuccess, [] {
        NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(
            1040, "the player is not back", reconnectAutomatically, nullptr, nullptr);
    });
}
