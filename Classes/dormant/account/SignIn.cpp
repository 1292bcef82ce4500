/*
 * Starts three kinds of sign-in and reports how they end. The guest and reconnect paths share
 * continueLogin, which turns success into signedInEvent, while the account path builds its own
 * request and answers through the caller's two callbacks. Guest sign-in reads the user model that
 * HttpDataManager holds, so the guest's type and account must be set there first.
 */
#include "dormant/account/SignIn.h"

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_userLogin.h"
#include "engine/loop/Events.h"

using namespace NetModelSpace;

namespace {

void continueLogin() { Events::In().dispatch(signedInEvent); }

}  // namespace

void guestLogin_raw() {
    HttpDataManager::setCidAndAccount(HttpUserInfo::Guest, HttpUserInfo().account);
    UserLoginUtils_guestLogin::guestLoginWithCallback(*HttpDataManager::getHttpUserInfoModel(),
                                                      UserLoginParameter::LoginScreen, continueLogin, nullptr);
}

void reconnectAutomatically() {
    UserLoginUtils_autoLogin::autoLoginWhenLostConnectionWithCallback(continueLogin, [] {
        // The function hands itself over as the retry, so each failure can lead to another
        // attempt, without a limit.
        NetExceptionHandler_common::popUpExceptionTips_badNetworkConditionAndRetry(
            1040, "automatic sign-in failed", reconnectAutomatically, nullptr, nullptr);
    });
}

void accountLoginWithCallback(const std::string& deviceId, const HttpUserInfo& user, EN_LOGIN_TYPE type,
                              const std::function<void()>& onSuccess, const std::function<void()>& onFailure) {
    // Shared by all calls, so each request gets a name of its own: guestLogin1, then guestLogin2.
    static int count = 0;
    UserLoginParameter request;
    request.cid = user.accountType;
    request.plat_account = user.account;
    request.imei = deviceId;
    request.platform_token = ADSdk::getPlatformToken();
    request.login_type = type;
    // Further device ids, from the host.
    request.md_IMEI = host::call<std::string>("getmdImei");
    request.md_AndroidId = host::call<std::string>("getmdAndroidId");
    request.md_OAID = host::call<std::string>("getmdOaid");
    request.my_AndroidId = host::call<std::string>("getmyAndroidId");
    const std::string name = "guestLogin" + std::to_string(++count);
    // Captures copies of both callbacks, because the reply may come after this function has
    // returned.
    SocketSendMsgUtils_userLogin::sendMsg_userLogin(name, request, [=](bool succeeded, const UserLogin&) {
        const auto& next = succeeded ? onSuccess : onFailure;
        // Either callback may be empty.
        if (next) next();
    });
}
