/*
 * Keeps the difference between the server's clock and the device's, so the time can be read
 * without a request.
 */
#include "NetSystem/connection/NetTimeSys.h"

#include "NetSystem/connection/NetTimerCenter.h"
#include "kit/Clock.h"
#include "kit/Numbers.h"

NetTimeSys* NetTimeSys::getInstance() {
    static NetTimeSys instance;
    return &instance;
}

int64_t NetTimeSys::getRealTime() const { return int64_t(Clock::wall()) + offset; }

void NetTimeSys::onEnterGameGetTime() {
    NetTimerCenter::requestTime("getNetTime", [this](const NetModelSpace::TimeDetail& reply) {
        // If the server says 1000 while the device says 940, the offset is 60.
        offset = numbers::clampTo<int>(reply.time1970 - int64_t(Clock::wall()));
    });
}

std::string getDayString() { return std::to_string(NetTimeSys::getInstance()->getRealTime()); }
