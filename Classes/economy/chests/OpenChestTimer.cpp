/*
 * Passes the net timer's ticks on to the listeners while a chest is unlocking, and stops when none
 * is. The chest is looked up anew at each tick, so opening it early also ends the countdown,
 * without a separate call. Listeners are held as plain pointers, which their destructor removes.
 */
#include "economy/chests/OpenChestTimer.h"

#include <cstdlib>

#include "NetSystem/host/ADSdk.h"
#include "core/MultiLanguageUtils.h"
#include "economy/chests/OpenChestDataManager.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int chestReadyId = 11;

}  // namespace

OpenChestTimerProtocol::~OpenChestTimerProtocol() { OpenChestTimer::listeners.erase(this); }

void OpenChestTimer::addDelegate(OpenChestTimerProtocol* listener) {
    listeners.insert(listener);
    // With nothing unlocking, the listener just waits in the set until a chest is started.
    if (OpenChestDataManager::getInstance()->getUnlockingModel()) NetTimerCenter::getInstance()->addDelegate(this);
}

void OpenChestTimer::startToUnlockChestWithModel_network(const UserChestInfoModel& chest) {
    OpenChestEventManager::addLocalNotification(chest.getLeftedTimeInSecondsToUnlock());
    NetTimerCenter::getInstance()->addDelegate(this);
}

void OpenChestTimer::netTimerUpdate(float, double) {
    const UserChestInfoModel* const chest = OpenChestDataManager::getInstance()->getUnlockingModel();
    if (!chest) return finish();
    const std::string time =
        CommonUtils::getLocalizedTimeStringWithTimeInSeconds(chest->getLeftedTimeInSecondsToUnlock());
    for (OpenChestTimerProtocol* listener : std::set(listeners)) {
        // An earlier listener's call may have destroyed this one, whose destructor then took it
        // out of the set.
        if (listeners.contains(listener)) listener->refreshWithTimerString(time);
    }
}

// A listener may start the next chest and register again: this iterates over a copy.
void OpenChestTimer::finish() {
    // Comes before the calls below: a listener that starts the next chest adds the timer again,
    // and a later removal would undo that.
    NetTimerCenter::getInstance()->removeDelegate(this);
    for (OpenChestTimerProtocol* listener : std::set(listeners)) {
        if (listeners.erase(listener)) listener->unlockChestWithTimerFinished();
    }
}

void OpenChestEventManager::addLocalNotification(int delaySeconds) {
    const int text = std::rand() % 2 ? text::chestIsUnlocked : text::chestIsReady;
    ADSdk::getInstance()->addLocalNotification(chestReadyId, delaySeconds, getStringWithId(text), "");
}

void OpenChestEventManager::removeLocalNotification() { ADSdk::getInstance()->removeLocalNotification(chestReadyId); }
