#include "online/VSCmdCenter.h"

#include <numeric>

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/connection/NetSessionManager.h"
#include "NetSystem/host/ADSdk.h"
#include "NetSystem/login/PlayerName.h"
#include "core/Session.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/tree/Scheduler.h"
#include "kit/Log.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"

namespace {

constexpr int loginTimeout = 5;
constexpr float keepAliveInterval = 3;
constexpr int maxLostKeepAlives = 2;  // without a reply, until the connection counts as dead
constexpr size_t pingSamples = 5;
constexpr const char* loginKey = "connectVsServer";

// "ws://host:port"
std::string hostOf(const std::string& url) {
    const size_t begin = url.find("//"), end = url.rfind(':');
    return begin < end && end != std::string::npos ? url.substr(begin + 2, end - begin - 2) : "";
}

}  // namespace

VSCmdCenter* VSCmdCenter::getInstance() { return &ofSession<VSCmdCenter>(); }

VSCmdCenter::VSCmdCenter() : socket(HttpDataManager::getMatchServerUrl()) {
    addHandler(202, &VSCmdCenter::onFrame);
    addHandler(204, &VSCmdCenter::onHistory);
    addHandler(206, &VSCmdCenter::onReplay);
    addHandler(902, &VSCmdCenter::onLoggedIn);
    addHandler(1004, &VSCmdCenter::onRoomState);
    addHandler(1006, &VSCmdCenter::onRoomLeft);
    addHandler(1010, &VSCmdCenter::onRoomListReceived);
    addHandler(1018, &VSCmdCenter::onMatchFound);
    cmdVector.requestMissing = [this](int firstMissing) { send(C2SHistory{.data = {firstMissing}}); };
    socket.onOpened = [this] { logIn(); };
    socket.onTraffic = [this] { keepAliveCount = 0; };
    pingListener = Events::In().listen("pingNum", [this](void* ms) { onPing(*static_cast<int*>(ms)); });
}

VSCmdCenter::~VSCmdCenter() {
    Events::In().remove(pingListener);
    Scheduler::In().unscheduleAll(this);
    enablePing(false);
}

// ---- Signing in

void VSCmdCenter::loginAndInit() {
    startMonitoring();
    if (socket.isOpen() && isLoggedIn) return notify(&VSMsg_abstract::onLoginIn, true);
    socket.Connection();
    // A screen waits for the login, so retry every second: more often than the socket reconnects by itself.
    const auto retry = [this, secondsLeft = loginTimeout](float) mutable {
        --secondsLeft ? socket.Connection() : notify(&VSMsg_abstract::onLoginIn, false);
    };
    Scheduler::In().schedule(retry, this, loginKey, 1, loginTimeout - 1);
}

// Starts ping and keep-alive, once per session.
void VSCmdCenter::startMonitoring() {
    if (std::exchange(isMonitoring, true)) return;
    enablePing(true);
    enableKeepAlive();
}

void VSCmdCenter::logIn() {
    isLoggedIn = false;
    keepAliveCount = 0;  // or a connection that is silent from the start would never time out
    cmdVector.cancelRequest();
    enableKeepAlive();
    send(C2SLoginRoot{.data = getLoginData()});
}

// The match server refuses players who aren't signed in at the game server. Their connection there may be lost, and
// without this only the next request would restore it.
void VSCmdCenter::onLoggedIn(const S2CLoginDataRoot& reply) {
    isLoggedIn = reply.code == 0;
    if (!isLoggedIn) {
        Log::info("the match server refuses the player: %s", reply.tip.c_str());
        return NetSessionManager::reconnect(NetSessionManager::SomethingToSend);
    }
    Scheduler::In().unschedule(this, loginKey);
    curRoomInfo = {};  // the server sends the player's current room next
    notify(&VSMsg_abstract::onLoginIn, true);
}

// Doesn't use the character in Global, who may wear lent equipment during a match.
C2SLoginData VSCmdCenter::getLoginData() {
    CharacterData self;
    self.initSelfData();
    const HttpUserInfo& account = *HttpDataManager::getHttpUserInfoModel();
    return {.Cid = account.accountType,
            .id = account.uniqueUserId,
            .nick = getOwnName(),
            .AvatarUrl = account.imageUrl,
            .equips = EquipDataManager::getInstance()->getWornEquips(),
            .propertyData = {self.getPropertyInt(PROPERTY_HIT), self.getPropertyInt(PROPERTY_ENDURANCE),
                             self.getPropertyInt(PROPERTY_SPEED)},
            .male = self.role.male,
            .ranking = self.role.ranking,
            .bodyColor = self.role.bodyColor,
            .hairColor = self.role.hairColor,
            .skills = self.role.skills,
            .cup2022Items = self.role.cup2022Items};
}

// ---- Keep-alive and ping

void VSCmdCenter::enableKeepAlive() {
    Scheduler::In().schedule([this](float) { sendKeepAliveMsg(); }, this, "enableKeepAlive", keepAliveInterval);
}

void VSCmdCenter::sendKeepAliveMsg() {
    if (keepAliveCount++ == maxLostKeepAlives) socket.closeConnection(false);
    send(C2SKeepAliveRoot());
}

void VSCmdCenter::enablePing(bool on) {
    ADSdk::getInstance()->enablePing(on, hostOf(HttpDataManager::getMatchServerUrl()));
}

void VSCmdCenter::onPing(int ms) {
    notify(&VSMsg_abstract::onPingResult, ms);
    if (pings.size() == pingSamples) pings.pop_front();
    pings.push_back(ms);
}

void VSCmdCenter::gameToBack() {
    if (isMonitoring) enablePing(false);
}

void VSCmdCenter::backToGame() {
    if (isMonitoring) enablePing(true);
}

int VSCmdCenter::getAveragePing() const { return std::accumulate(pings.begin(), pings.end(), 0) / int(pingSamples); }

// ---- Frames

bool VSCmdCenter::isHost() const { return curRoomInfo.creator == NetDataCenter::getInstance()->getUserId(); }

void VSCmdCenter::pushFrameCmd(ActType act, int frameId) {
    outgoing.data.acts.push_back(int(act));
    outgoing.data.frameCmdActs.push_back({frameId, int(act)});
}

void VSCmdCenter::sendCmdOnce() {
    constexpr size_t manyLogs = 6;
    if (outgoing.data.frameCmdActs.empty() && outgoing.data.keyLogs.size() < manyLogs) return;
    outgoing.data.host = isHost();
    send(outgoing);
    outgoing = {};
}
