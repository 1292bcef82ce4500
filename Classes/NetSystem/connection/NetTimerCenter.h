#pragma once

#include <functional>
#include <set>
#include <string>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// Listener for the ticks of the server clock. Its destructor unregisters it.
class NetTimerCenterProtocol {
public:
    virtual ~NetTimerCenterProtocol();
    virtual void netTimerUpdate(float seconds, double now) = 0;
};

// The server clock, for countdowns. Every reply sets it; in between it ticks once a second, which also drives the
// timeouts of requests.
class NetTimerCenter {
public:
    static NetTimerCenter* getInstance();
    ~NetTimerCenter();

    // Starts with the device's time, which holds until the first reply. Does nothing if the clock is running.
    void startTimerLocally();
    bool startOrResumeTimerWithTimeFromNet(double serverSeconds);
    // Sets the time without starting the clock. False for an invalid time.
    bool adjustAccordingToNetTime(double serverSeconds);
    void startOrResumeScheduler();
    double getTimeSince1970InSeconds() const;

    // Both take effect after the next tick.
    void addDelegate(NetTimerCenterProtocol* listener) { added.insert(listener); }
    void removeDelegate(NetTimerCenterProtocol* listener) { removed.insert(listener); }

    void timeTick(float seconds);

    // Called by the clock when no reply has set it for three minutes.
    static void initiativeRequestRefreshTimeFromServer() { requestTime("req_time", nullptr); }
    // Requests the server's time, without a spinner. Does nothing while offline.
    static void requestTime(const std::string& name, std::function<void(const NetModelSpace::TimeDetail&)> onTime);

private:
    friend class NetTimerCenterProtocol;

    void notifyListeners(float seconds);

    bool started = false;
    double clock = 0;
    float sinceRefresh = 0;
    // Static, as listeners may outlive the clock.
    static inline std::set<NetTimerCenterProtocol*> listeners, added, removed;
};
