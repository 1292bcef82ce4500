/*
 * Runs a test's game and an in-process server from one loop: each step moves the fake clock on by
 * one frame interval, lets the game run once and then polls the server. Signing in connects the
 * socket, sends the login request and takes the player id from the reply. A restart drops only the
 * game's own network state, so the server keeps its data and a new sign-in must follow.
 */
#include "tests/net/Online.h"

#include <chrono>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetExceptionHandler.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "engine/loop/Director.h"
#include "kit/Clock.h"

using namespace NetModelSpace;

Online::Online() {
    Clock::replace([this] { return now; });
    startServer();
    NetSessionManager::relogin = [this](auto onSuccess, auto onFailure) { signIn(Silent, onSuccess, onFailure); };
    step();
}

Online::~Online() {
    restartGame();
    NetSessionManager::relogin = nullptr;
    server = nullptr;
    // Comes last: the replaced clock reads now through this, which is gone after the destructor.
    Clock::replace(nullptr);
}

void Online::startServer() {
    // The old server must close before the new one opens the same folder; the assignment below
    // would start the new one first.
    server = nullptr;
    server = GameServer::start({.world = {.folder = serverFolder.path, .hasResidents = false}});
    ASSERT_TRUE(server);
}

void Online::steps(int count) {
    while (count-- > 0) {
        now += Director::In().getAnimationInterval();
        Director::In().step();
        if (server) server->poll();
    }
}

void Online::playUntil(const std::function<bool()>& test, const std::string& answer) {
    // Real time, because now moves only with the steps and doesn't show how long a stuck test has
    // run.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!test()) {
        ASSERT_LT(std::chrono::steady_clock::now(), limit) << "waited for too long, and heard: " << heard;
        step();
        if (!answer.empty() && see(answer)) tap(answer);
    }
}

void Online::signIn(LoginType type, std::function<void()> onSuccess, std::function<void()> onFailure) {
    const auto onLogin = [=, this](bool succeeded, const UserLogin& login) {
        if (!succeeded) return onFailure();
        player = login.basicUserInfo.ID;
        HttpDataManager::setUniqueUserId(player);
        // A silent login keeps the running message numbers; only the one from the screen takes
        // their start from the reply.
        if (type == FromScreen) WWebSocketUtils::getInstance()->initMsgIdWhenLoginSucceed(login.initMsgId);
        NetDataCenter::getInstance()->setUserLogin(login);
        onSuccess();
    };
    if (!server) return onFailure();
    WWebSocketUtils::getInstance()->connectWithIpAndPort(server->socketUrl(), [=](auto state) {
        if (state != EN_WEB_SOCKET_CONNECT_CALLBACK_STATE::Open) return onFailure();
        // A negative id means that no login has succeeded yet. A silent login then stops without
        // calling either callback.
        const bool isStillSigningIn = HttpDataManager::getUniqueUserId() < 0;
        if (type == Silent && isStillSigningIn) return;
        UserLoginParameter request;
        request.cid = HttpUserInfo::Publisher;
        request.imei = "phone";
        request.plat_account = "bo";
        request.login_type = UserLoginParameter::EN_LOGIN_TYPE(type);
        SocketSendMsgUtils_abstract::ask<UserLogin>("201", "thirdPartyLogin1", request, {onLogin},
                                                    {.withMsgId = false});
    });
}

void Online::signIn() {
    bool isIn = false;
    signIn(
        FromScreen, [&] { isIn = true; }, [] { FAIL() << "the player can't sign in"; });
    playUntil([&] { return isIn; }, "YES");
    seconds(0.2f);  // the question for the time
}

void Online::restartGame() {
    WWebSocketUtils::destroyInstance();
    NetTimerCenter::destroyInstance();
    NetDataCenter::destroyInstance();
    NetRequestAnim_singleton::destroyInstance();
    HttpDataManager::resetWhenSwitchAccount();
    NetExceptionHandler_errorCode::resetWhenSwitchAccount();
}

void Online::add(const std::string& name, const std::string& what, int count, Done done) {
    SocketSendMsgUtils_abstract::ask<FromServerDefaultModel>(
        "206", name, "{\"" + what + "\":" + std::to_string(count) + "}",
        {[done](bool succeeded, const FromServerDefaultModel& reply) {
            // A request can succeed with a status of false, so both must be true.
            if (done) done(succeeded && reply.status);
        }});
}
