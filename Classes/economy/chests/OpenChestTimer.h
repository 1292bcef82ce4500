#pragma once

#include <set>
#include <string>

#include "NetSystem/connection/NetTimerCenter.h"

struct UserChestInfoModel;

// Listener for the countdown of the unlocking chest. Its destructor unregisters it.
class OpenChestTimerProtocol {
public:
    virtual ~OpenChestTimerProtocol();
    virtual void refreshWithTimerString(const std::string& time) = 0;
    // No chest is unlocking any more. The listener is unregistered before this call.
    virtual void unlockChestWithTimerFinished() = 0;
};

// Reports the remaining time of the unlocking chest to all listeners, once a second.
class OpenChestTimer : private NetTimerCenterProtocol {
public:
    ~OpenChestTimer() override { listeners.clear(); }

    void addDelegate(OpenChestTimerProtocol* listener);
    // Call this once the server has confirmed the start of the unlocking.
    void startToUnlockChestWithModel_network(const UserChestInfoModel& chest);

private:
    friend class OpenChestTimerProtocol;

    void netTimerUpdate(float seconds, double now) override;
    void finish();

    static inline std::set<OpenChestTimerProtocol*> listeners;
};

// The device's notification that a chest is ready.
class OpenChestEventManager {
public:
    static void addLocalNotification(int delaySeconds);
    static void removeLocalNotification();
};
