#pragma once

#include <functional>
#include <set>
#include <string>

#include "NetSystem/NetModels/BasicModels/Envelope.h"

// Hears the server's clock tick. Whoever goes leaves the clock by himself.
class NetTimerCenterProtocol {
public:
    virtual ~NetTimerCenterProtocol();
    virtual void netTimerUpdate(float seconds, double now) = 0;
};

// The server's running time, for countdowns. Every reply sets it; in between it ticks once a second, and the requests
// that wait for an answer grow older with it.
class NetTimerCenter {
public:
    static NetTimerCenter* getInstance();
    ~NetTimerCenter();

    // With the device's time, until the server has told its own.
    void startTimerLocally();
    bool startOrResumeTimerWithTimeFromNet(double serverSeconds);
    // The same without starting it. False for a time that no server can have.
    bool adjustAccordingToNetTime(double serverSeconds);
    void startOrResumeScheduler();
    double getTimeSince1970InSeconds() const;

    // Both take effect after the next tick.
    void addDelegate(NetTimerCenterProtocol* listener) { coming.insert(listener); }
    void removeDelegate(NetTimerCenterProtocol* listener) { going.insert(listener); }

    void timeTick(float seconds);

    // The clock asks by itself when no reply has set it for three minutes.
    static void initiativeRequestRefreshTimeFromServer() { askServer("req_time", nullptr); }
    // Asks for the server's time; nobody waits for the answer, and offline there is none.
    static void askServer(const std::string& name, std::function<void(const NetModelSpace::TimeDetail&)> onTime);

private:
    friend class NetTimerCenterProtocol;

    void tellListeners(float seconds);

    bool started = false;
    double clock = 0;
    float sinceRefresh = 0;
    // They may outlive the clock.
    static inline std::set<NetTimerCenterProtocol*> listeners, coming, going;
};
