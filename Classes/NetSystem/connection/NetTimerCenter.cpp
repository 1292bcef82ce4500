/*
 * Runs a clock that replies set and a one-second schedule advances. Each tick moves the time on,
 * asks the server for it if no reply has come for long enough, notifies the listeners and then
 * lets WWebSocketUtils count its timeouts. Listeners join and leave through two waiting sets,
 * which are applied at the end of a tick.
 */
#include "NetSystem/connection/NetTimerCenter.h"

#include <utility>

#include "NetSystem/connection/SocketSendMsgUtils.h"
#include "NetSystem/connection/WWebSocketUtils.h"
#include "core/Session.h"
#include "engine/tree/Scheduler.h"
#include "kit/Clock.h"

namespace {

constexpr float refreshInterval = 180;
constexpr double earliestTime = 999;  // smaller values are invalid

}  // namespace

NetTimerCenterProtocol::~NetTimerCenterProtocol() {
    // Erased from the waiting sets too, or the next tick would take up a dangling pointer.
    for (auto* set : {&NetTimerCenter::listeners, &NetTimerCenter::added, &NetTimerCenter::removed}) set->erase(this);
}

NetTimerCenter* NetTimerCenter::getInstance() { return &ofSession<NetTimerCenter>(); }

NetTimerCenter::~NetTimerCenter() {
    Scheduler::In().unscheduleAll(this);
    // The sets are static, so without this the next session's clock would notify the listeners of
    // this one.
    for (auto* set : {&listeners, &added, &removed}) set->clear();
}

// ---- The clock

void NetTimerCenter::startTimerLocally() {
    if (started) return;
    clock = Clock::wall();
    startOrResumeScheduler();
}

bool NetTimerCenter::startOrResumeTimerWithTimeFromNet(double serverSeconds) {
    if (!adjustAccordingToNetTime(serverSeconds)) return false;
    startOrResumeScheduler();
    return true;
}

bool NetTimerCenter::adjustAccordingToNetTime(double serverSeconds) {
    if (serverSeconds < earliestTime) return false;
    clock = serverSeconds - 1;  // countdowns end a little late, never too early for the server
    sinceRefresh = 0;
    return true;
}

void NetTimerCenter::startOrResumeScheduler() {
    // The first call schedules the tick; later ones only resume it, so it is never scheduled
    // twice.
    if (std::exchange(started, true)) return Scheduler::In().resumeTarget(this);
    Scheduler::In().schedule([this](float seconds) { timeTick(seconds); }, this, "updateTimer", 1);
}

double NetTimerCenter::getTimeSince1970InSeconds() const { return started ? clock : double(int64_t(Clock::wall())); }

// ---- The tick

void NetTimerCenter::timeTick(float seconds) {
    clock = (started ? clock : Clock::wall()) + seconds;
    sinceRefresh += seconds;
    if (sinceRefresh > refreshInterval) {
        sinceRefresh = 0;
        initiativeRequestRefreshTimeFromServer();
    }
    notifyListeners(seconds);
    WWebSocketUtils::getInstance()->updateByOutSide(seconds);
}

void NetTimerCenter::notifyListeners(float seconds) {
    // Walks over a copy, as a callback may destroy listeners, which erases them from the set. The
    // check skips those that are gone.
    for (NetTimerCenterProtocol* listener : std::set(listeners)) {
        if (listeners.contains(listener)) listener->netTimerUpdate(seconds, getTimeSince1970InSeconds());
    }
    // Removals come first, so a listener that is removed and added again between two ticks stays
    // registered.
    for (NetTimerCenterProtocol* listener : std::exchange(removed, {})) listeners.erase(listener);
    listeners.merge(std::exchange(added, {}));
}

void NetTimerCenter::requestTime(const std::string& name,
                                 std::function<void(const NetModelSpace::TimeDetail&)> onTime) {
    // The style `Always` exempts the request from the timeout check, so a lost reply causes
    // neither a pop-up nor a retransmission.
    SocketSendMsgUtils_abstract::sendMsg<NetModelSpace::TimeDetail>(
        "16", name, NetModelSpace::TimeParameter(), std::move(onTime), nullptr,
        {.playAnim = false, .style = EN_EXECUTE_STYLE::Always, .withMsgId = false});
}
