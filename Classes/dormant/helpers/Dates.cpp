/*
 * Formats and compares times, mostly those of the server's clock, and looks into the scheduler.
 * The date strings are cut from the fixed layout of GameUtils::time2str().
 */
#include "dormant/helpers/Dates.h"

#include <algorithm>

#include "NetSystem/connection/NetTimerCenter.h"
#include "core/Helpers.h"
#include "core/datetime.h"
#include "dormant/helpers/GameUtils.h"
#include "engine/loop/Director.h"
#include "engine/tree/Scheduler.h"
#include "ui/base/CommonUtils.h"

std::string getCurrentDateString() {
    std::string date = GameUtils::time2str(CommonUtils::serverTime());
    std::ranges::replace(date, ' ', '_');
    return date;
}

std::string getCurrentDateString_YMD() { return getCurrentDateString_YMD(CommonUtils::serverTime()); }
// The first ten characters are the date. A time out of range gives an empty text, which stays
// empty here.
std::string getCurrentDateString_YMD(time_t time) { return GameUtils::time2str(time).substr(0, 10); }

std::string getCurrentTimeString() {
    const double seconds = NetTimerCenter::getInstance()->getTimeSince1970InSeconds();
    return CommonUtils::getLocalizedTimeStringWithTimeInSeconds(int(seconds));
}

bool isNextDay(const std::string& one, const std::string& other) {
    // Compares calendar days, not 24 hours: 23:59 and 00:01 two minutes later count, but not in
    // reverse order, where the difference is -1.
    return moon::datetime(stringToLL(other)).dayNumber - moon::datetime(stringToLL(one)).dayNumber == 1;
}

long long getFixedTime(long long time) {
    constexpr int earliest = 8;
    const time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    if (local.tm_hour >= earliest) return time;
    // Only the hour changes: 05:30:30 becomes 08:30:30 on the same day.
    local.tm_hour = earliest;
    local.tm_isdst = -1;  // daylight saving time may change in between
    return mktime(&local);
}

void pauseServerClock() { Scheduler::In().pauseTarget(NetTimerCenter::getInstance()); }
bool isScheduled(const std::string& key) { return Scheduler::In().isScheduled(&Director::In(), key); }
