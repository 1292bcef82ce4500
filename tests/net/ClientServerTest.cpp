/*
 * Runs the real client against a real server in one loop, with a clock that moves only when the
 * test wants it to. runSteps advances this clock and gives the game and then the server a turn;
 * the waiting functions are built on it. A session needs a running server, then the sign-in, which
 * provides the player's id, and then the loading of the stored data. Restarts reset the game's
 * state but leave the server alone, so a new session shows what was really saved.
 */
#include "tests/net/ClientServerTest.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetCommonUtils.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "NetSystem/login/ResetDataUtils.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "match/tutorial/TutorialSystem.h"
#include "simulation/Global.h"

using namespace NetModelSpace;

// A socket that is bound, but doesn't listen, keeps the system from giving the port to another program.
ReservedPort::ReservedPort() : socket(::socket(AF_INET, SOCK_STREAM, 0)) {
    const int on = 1;
    // Has to be set before bind. It lets a server that sets the same option use the port while
    // this socket holds it.
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    // The port is left at 0, so the system picks a free one, and getsockname then tells which.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    EXPECT_EQ(bind(socket, reinterpret_cast<const sockaddr*>(&address), size), 0);
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size);
    number = ntohs(address.sin_port);
}

ReservedPort::~ReservedPort() { close(socket); }

ClientServerTest::ClientServerTest() {
    // The clock refers to this object, so the destructor has to put the real one back.
    Clock::replace([this] { return now; });
    startServer();
    step();
}

ClientServerTest::~ClientServerTest() {
    // The game is reset while the server and the test clock still exist, as the step in it uses
    // both.
    restartGame();
    server = nullptr;
    Clock::replace(nullptr);
}

void ClientServerTest::startServer() {
    // The old server must be gone before the new one starts, because both use the same folder and
    // match port.
    server = nullptr;
    server = GameServer::start(
        {.world = {.folder = serverFolder.path, .hasBuiltInPlayers = false}, .matchPort = matchPort.number});
    ASSERT_TRUE(server);
    // The server's ports have changed. The game has to take it for the same server.
    Settings::In().lookupHost = server->lookupHost();
    Settings::In().errorLogAddress = "http://" + server->lookupHost();
    HttpDataManager::getServerListMap() = {{server->socketUrl(), server->matchUrl()}};
    HttpDataManager::setAdressString("");
}

void ClientServerTest::runSteps(int count) {
    while (count-- > 0) {
        // Each step moves the clock by one frame. There may be no server, and then the game runs
        // alone.
        now += Director::stepSeconds;
        Director::In().step();
        if (server) server->poll();
    }
}

void ClientServerTest::skipTime(int duration) {
    // The clock jumps without steps in between. The game then asks the server for the time and
    // gets two seconds to receive it and update its timers.
    now += duration;
    NetTimerCenter::initiativeRequestRefreshTimeFromServer();
    waitSeconds(2);
}

void ClientServerTest::waitUntil(const std::function<bool()>& test, const std::string& button) {
    // The limit is in real time, since the test clock advances with each step however fast the
    // loop runs. A timeout only leaves this function; the caller goes on.
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    while (!test()) {
        ASSERT_LT(std::chrono::steady_clock::now(), limit) << "timeout; callbacks so far: " << callbackLog;
        step();
        if (!button.empty() && findVisible(button)) tap(button);
    }
}

void ClientServerTest::signIn() {
    HttpDataManager::setCidAndAccount(HttpUserInfo::Publisher, "bo");
    bool isSignedIn = false;
    // The sign-in is sent from the connection's callback, as it needs the open connection.
    WWebSocketUtils::getInstance()->connectWithIpAndPort(server->socketUrl(), [&](auto) {
        UserLoginUtils_thirdPartyLogin::thirdPartyLoginWithCallback(
            *HttpDataManager::getHttpUserInfoModel(), UserLoginParameter::LoginScreen, [&] { isSignedIn = true; },
            [] { FAIL() << "the sign-in has failed"; });
    });
    waitUntil([&] { return isSignedIn; }, "YES");
    player = NetDataCenter::getInstance()->getUserId();
    waitSeconds(0.2f);  // until the server has sent its time
}

void ClientServerTest::skipTutorial() {
    // Written at the server, so it must happen after the sign-in and before the client loads its
    // values.
    setStored({{key::tutorialStep, TutorialSystem::Finished}, {key::cupVisited, true}, {key::lobbyVisited, true}});
}

void ClientServerTest::startSession() {
    signIn();
    skipTutorial();
    GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db"));
    bool isReady = false;
    store().preGetAllNetUserDefault([&](bool) {
        // The equipment is requested only after the stored values have arrived, and its result
        // alone decides whether the session is ready.
        EquipDataManager::getInstance()->initNetworkData_network([&](bool succeeded) { isReady = succeeded; });
    });
    waitUntil([&] { return isReady; }, "YES");
    Global::In().initPlayerData();
    OpenChestDataManager::getInstance()->initData_auto_network();
}

void ClientServerTest::restartGame() {
    ResetDataUtils::resetAllData();
    Director::In().replaceScene(Scene::create());
    step();
}

void ClientServerTest::restartSession() {
    restartGame();
    startSession();
}

void ClientServerTest::killGame() {
    // A killed process can't tidy up. The unsent text is therefore saved before the reset and put
    // back after it, so that the next session finds it as it was.
    const std::string unsent = KeyValueStore::getText(unsentKey);
    restartGame();
    KeyValueStore::set(unsentKey, unsent);
}

void ClientServerTest::addCurrency(const std::string& request, const std::string& currency, int amount, Done done) {
    // Sends the amount as an object such as {"CoinsNum":5}. The callback may be empty; it gets
    // true only if the request succeeded and the reply's status confirms it.
    SocketSendMsgUtils_abstract::ask<FromServerDefaultModel>(
        command::addToBalance, request, "{\"" + currency + "\":" + std::to_string(amount) + "}",
        {[done](bool succeeded, const FromServerDefaultModel& reply) {
            if (done) done(succeeded && reply.status);
        }});
}

void ClientServerTest::setStored(const std::vector<StoreValue>& values) {
    server->setValues(player, NetCommonUtils::getClientToServerDataString({values.begin(), values.end()}));
}

int ClientServerTest::stored(const StoreKey<int>& key) { return store().getDataForKey(key); }

// Adds up the pieces in the client's collections, so after a restart it counts what the server has
// sent.
int ClientServerTest::countPieces() {
    int pieces = 0;
    for (const EN_EQUIP_TYPE type : {EQUIP_BODY, EQUIP_FOOT, EQUIP_RACKET}) {
        for (const Equip_abstract* equip : EquipDataManager::getInstance()->getEquipsCollection(type)->getDisplayList())
            pieces += equip->pieces;
    }
    return pieces;
}
