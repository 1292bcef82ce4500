/*
 * Signs the player in through a platform, with the account saved on the device, or as a guest.
 * Requests to the game server are built by getRequest() and sent by logIn(), which first lets
 * flushLastSession() deliver what the last session left behind. The current account is held by
 * HttpDataManager, and its saved copy lies in KeyValueStore under "thirdPartyType" and
 * "social_user_info". After a lost connection, the current account is signed in again silently
 * over the new socket.
 */
#include "NetSystem/login/UserLoginUtils.h"

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/HttpGetImg.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/UnsentMessages.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/senders/SocketSendMsgUtils_userLogin.h"
#include "engine/loop/Events.h"
#include "kit/KeyValueStore.h"

using NetModelSpace::UserLogin;
using NetModelSpace::UserLoginParameter;

namespace {

using Action = std::function<void()>;

// The members that all login requests share: account and device.
UserLoginParameter getRequest(const HttpUserInfo& user, EN_LOGIN_TYPE type) {
    // Name and picture aren't filled in here: thirdPartyLoginWithCallback() adds them, and guests
    // go without.
    UserLoginParameter request;
    request.cid = user.accountType;
    request.plat_account = user.account;
    request.imei = ADSdk::getImei();
    request.extraInfo = ADSdk::getAndroidId();
    request.platform_token = ADSdk::getPlatformToken();
    request.login_type = type;
    return request;
}

// Resumes the last session to send its unacknowledged messages, so that the new one starts with their results. They are
// dropped if the player has played on another device since.
void flushLastSession(const std::string& name, UserLoginParameter request, const Action& next) {
    const UnsentMessages unsent = UnsentMessages::load(request.getAccount());
    // Only a sign-in from the login screen has a last session to resume. A silent one, as after a
    // lost connection, goes straight on.
    if (request.login_type != UserLoginParameter::LoginScreen || unsent.texts.empty()) return next();
    // `request` is a copy, so the real login that follows in `next` keeps its own type.
    request.login_type = UserLoginParameter::SilentRelogin;
    // The reply comes after this function has returned, so the messages and `next` are captured by
    // value.
    const auto onLogin = [unsent, next](bool succeeded, const UserLogin& login) {
        const bool isSameAccount =
            unsent.since == login.Create_time || unsent.since == 0;  // older builds didn't save it
        // If lastId is 40, a reply with initMsgId 38 or 40 lets the messages go out. With 41, the
        // server is ahead of this device and they are dropped.
        const bool isLatest = succeeded && isSameAccount && login.initMsgId <= unsent.lastId;
        // Must come before next(), so that the messages leave ahead of the new login.
        if (isLatest) WWebSocketUtils::getInstance()->sendUnsent(unsent.texts);
        NetDataCenter::getInstance()->getUserLogin() = {};  // the player isn't signed in yet
        // Runs after a failed resume too, so old messages can't keep the player from signing in.
        next();
    };
    // The suffix keeps the event name apart from that of the real login. Errors aren't handled
    // automatically here, because the real login follows in any case.
    SocketSendMsgUtils_userLogin::sendMsg_userLogin(name + "_again", request, onLogin, {.autoHandleError = false});
}

// Gives each login a unique event name.
void logIn(const std::string& kind, int& count, const UserLoginParameter& request, const Action& onSuccess,
           const Action& onFailure) {
    // The first guest login is "guestLogin1" and its resume "guestLogin1_again". The caller keeps
    // the count in a static variable, so numbers aren't reused while the game runs.
    const std::string name = kind + std::to_string(++count);
    const auto onLogin = [=](bool succeeded, const UserLogin&) {
        const Action& next = succeeded ? onSuccess : onFailure;
        // Callers may leave out either callback.
        if (next) next();
    };
    flushLastSession(name, request, [=] { SocketSendMsgUtils_userLogin::sendMsg_userLogin(name, request, onLogin); });
}

void downloadPicture(const SocialAccountUserInfo& account) {
    // The hashed id becomes the file name. An account without a picture URL downloads nothing.
    if (!account.picture.empty()) HttpGetImg::getHttpImgWithSaveName(account.picture, account.openId, nullptr);
}

// Makes this the current account.
void setCurrentAccount(HttpUserInfo::EN_ACCOUNT_TYPE type, const SocialAccountUserInfo& account) {
    HttpDataManager::setCidAndAccount(type, account.openId);
    HttpDataManager::setNameAndImageUrl(account.name, account.picture);
    downloadPicture(account);
}

}  // namespace

// ---- At the game server

void UserLoginUtils_thirdPartyLogin::thirdPartyLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type,
                                                                 Action onSuccess, Action onFailure) {
    static int count = 0;
    UserLoginParameter request = getRequest(user, type);
    request.avatarUrl = user.imageUrl;
    request.Name = user.name;
    logIn("thirdPartyLogin", count, request, onSuccess, onFailure);
}

void UserLoginUtils_guestLogin::guestLoginWithCallback(const HttpUserInfo& user, EN_LOGIN_TYPE type, Action onSuccess,
                                                       Action onFailure) {
    static int count = 0;
    logIn("guestLogin", count, getRequest(user, type), onSuccess, onFailure);
}

// ---- At the platform

void UserLoginUtils_common::thirdPartyLogin(HttpUserInfo::EN_ACCOUNT_TYPE type, EN_LOGIN_TYPE loginType,
                                            Action onSuccess, Action onFailure) {
    ADSdk::loginWithCallBack(type, [=](bool signedIn, const SocialAccountUserInfo& account) {
        if (!signedIn) return;
        // Works on a copy: the current account changes only in `onAccepted`, so a login that the
        // game server refuses leaves it as it was.
        HttpUserInfo user = *HttpDataManager::getHttpUserInfoModel();
        user.accountType = type;
        user.account = account.openId;
        user.name = account.name;
        user.imageUrl = account.picture;
        // The account is switched before the event and `onSuccess`, so both find the new one in
        // place.
        const auto onAccepted = [=] {
            setCurrentAccount(type, account);
            Events::In().dispatch("BindThirdPartyAccount");
            if (onSuccess) onSuccess();
        };
        UserLoginUtils_thirdPartyLogin::thirdPartyLoginWithCallback(user, loginType, onAccepted, onFailure);
    });
}

// ---- With the account that the device remembers

void UserLoginUtils_autoLogin::saveLoginedUserThirdPartyType(HttpUserInfo::EN_ACCOUNT_TYPE type) {
    KeyValueStore::set("thirdPartyType", int(type));
}

void UserLoginUtils_autoLogin::clearLoginedUserThirdPartyInfo() {
    // Type and account are cleared together, as autoLoginWithSavedAccount() needs both.
    KeyValueStore::set("thirdPartyType", 0);
    KeyValueStore::set("social_user_info", "");
}

// Only accounts of the country's social platform and of Apple sign in automatically.
bool UserLoginUtils_autoLogin::autoLoginWithSavedAccount() {
    // Must run before the account is read, or else the stray one could be signed in.
    littleFatBoyBugFix();
    const auto type = HttpUserInfo::EN_ACCOUNT_TYPE(KeyValueStore::getInt("thirdPartyType"));
    // A saved account of another platform is refused, but stays on the device.
    if (type != HttpUserInfo::Apple && type != HttpDataManager::getCidAccordingToCountryCode()) return false;
    SocialAccountUserInfo account;
    // Fails unless the saved id is a hash of 32 lower-case hex digits.
    if (!account.parseFromString(KeyValueStore::getText("social_user_info"))) return false;
    // Nothing is sent to the game server here. The caller still has to log in with this account.
    setCurrentAccount(type, account);
    return true;
}

// An earlier version stored one and the same account on many devices. Removes it, once.
void UserLoginUtils_autoLogin::littleFatBoyBugFix() {
    constexpr const char* strayAccount = "5f93f983524def3dca464469d2cf9f3e";
    if (KeyValueStore::getBool("hasFixFatBoyBug")) return;
    // Set before the check, so the search isn't repeated, whatever it finds.
    KeyValueStore::set("hasFixFatBoyBug", true);
    SocialAccountUserInfo account;
    const bool isStray =
        account.parseFromString(KeyValueStore::getText("social_user_info")) && account.openId == strayAccount;
    if (isStray) KeyValueStore::set("social_user_info", "");
}

// ---- After a lost connection

void UserLoginUtils_autoLogin::autoLoginWhenLostConnectionWithCallback(Action onSuccess, Action onFailure) {
    WWebSocketUtils::getInstance()->connectWithIpAndPort(HttpDataManager::getAdressString(),
                                                         [=](EN_WEB_SOCKET_CONNECT_CALLBACK_STATE state) {
                                                             // Every state other than Open counts as a failure.
                                                             if (state == EN_WEB_SOCKET_CONNECT_CALLBACK_STATE::Open)
                                                                 return judgeAndLogin_innerUse(onSuccess, onFailure);
                                                             if (onFailure) onFailure();
                                                         });
}

// `onSuccess` must not be empty, because it is called unchecked if the player wasn't signed in.
// `onFailure` may be.
void UserLoginUtils_autoLogin::judgeAndLogin_innerUse(Action onSuccess, Action onFailure) {
    // A Login_time of 0 means that no login is in force. flushLastSession() clears the login data
    // for the same reason, so a resumed session doesn't count as being in the game.
    const bool isInGame = NetDataCenter::getInstance()->getUserLogin().Login_time != 0;
    if (!isInGame) return onSuccess();  // a pending first sign-in is sent again with the other messages
    const HttpUserInfo user = *HttpDataManager::getHttpUserInfoModel();
    // Both login functions have the same signature, so the account type just selects one.
    // SilentRelogin makes flushLastSession() pass straight on.
    const bool isGuest = user.accountType == HttpUserInfo::Guest;
    (isGuest ? UserLoginUtils_guestLogin::guestLoginWithCallback
             : UserLoginUtils_thirdPartyLogin::thirdPartyLoginWithCallback)(user, UserLoginParameter::SilentRelogin,
                                                                            onSuccess, onFailure);
}
