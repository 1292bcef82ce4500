#pragma once

#include <set>
#include <string>

#include "NetSystem/connection/NetTimerCenter.h"

struct UserChestInfoModel;

// Shows the countdown of the chest that unlocks. Whoever goes hears no more by himself.
class OpenChestTimerProtocol {
public:
    virtual ~OpenChestTimerProtocol();
    virtual void refreshWithTimerString(const std::string& time) = 0;
    // The last it hears.
    virtual void unlockChestWithTimerFinished() = 0;
};

// Tells everybody who shows it how long the unlocking chest still takes, once a second while there is one.
class OpenChestTimer : private NetTimerCenterProtocol {
public:
    ~OpenChestTimer() override { listeners.clear(); }

    void addDelegate(OpenChestTimerProtocol* listener);
    // Once the server has agreed.
    void startToUnlockChestWithModel_network(const UserChestInfoModel& chest);

private:
    friend class OpenChestTimerProtocol;

    void netTimerUpdate(float seconds, double now) override;
    void finish();

    static inline std::set<OpenChestTimerProtocol*> listeners;
};

// The notice of the device that a chest is ready.
class OpenChestEventManager {
public:
    static void addLocalNotification(int delaySeconds);
    static void removeLocalNotification();
};
