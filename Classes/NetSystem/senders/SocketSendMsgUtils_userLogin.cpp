/*
 * Completes the sign-in request, sends it and, on success, stores the player's id, message ids,
 * account type and profile before the caller hears of it. What is stored depends on the kind of
 * login: a silent relogin keeps the local balances, and only the login screen starts the message
 * ids anew.
 */
#include "NetSystem/senders/SocketSendMsgUtils_userLogin.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/login/UserLoginUtils.h"

using namespace NetModelSpace;

namespace {

// Stores what later messages depend on: player id, message ids, profile.
void remember(const UserLoginParameter& request, UserLogin login) {
    if (request.login_type == UserLoginParameter::SilentRelogin) {
        // The server's balance may already include pending changes, whose replies will add them again.
        const BasicUserInfo& present = NetDataCenter::getInstance()->getUserInfo();
        // Say 100 coins are shown and a gain of 20 is pending that the server has already counted.
        // Taking over its 120 would give 140 after the reply; keeping 100 gives 120.
        login.basicUserInfo.CoinsNum = present.CoinsNum;
        login.basicUserInfo.DiamondsNum = present.DiamondsNum;
    }
    HttpDataManager::setUniqueUserId(login.basicUserInfo.ID);
    if (request.login_type == UserLoginParameter::LoginScreen) {
        WWebSocketUtils::getInstance()->initMsgIdWhenLoginSucceed(login.initMsgId, request.getAccount(),
                                                                  login.Create_time);
    }
    UserLoginUtils_autoLogin::saveLoginedUserThirdPartyType(HttpUserInfo::EN_ACCOUNT_TYPE(request.cid));
    // Has to come after the balances were replaced, as it stores the changed copy.
    NetDataCenter::getInstance()->setUserLogin(login);
}

}  // namespace

void SocketSendMsgUtils_userLogin::sendMsg_userLogin(const std::string& name, UserLoginParameter request,
                                                     Done<UserLogin> done, SendFlags flags) {
    request.dbVersion = 506;
    request.netCodeVersion = HttpDataManager::netCodeVersion;
    request.osType = EN_OPERATING_SYSTEM_TYPE::ad_md;
    request.sign_SHA1 = Settings::In().signSHA1;
    const Done<UserLogin> onLogin = [=](bool succeeded, const UserLogin& login) {
        // remember() works on its own copy. After a silent relogin `done` therefore still sees the
        // server's balances, while NetDataCenter has the local ones.
        if (succeeded) remember(request, login);
        if (done) done(succeeded, login);
    };
    // Overrides the caller's flag: the first message id only arrives with the reply to this
    // request.
    flags.withMsgId = false;
    ask<UserLogin>("201", name, request, onLogin, flags);
}
