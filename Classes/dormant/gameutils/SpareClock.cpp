/*
 * Writes the server's time as text and asks the scheduler about timers that are kept under the
 * Director.
 */
#include "dormant/gameutils/SpareClock.h"

#include <algorithm>

#include "dormant/gameutils/GameUtils.h"
#include "engine/loop/Director.h"
#include "engine/loop/Scheduler.h"
#include "ui/base/CommonUtils.h"

std::string getCurrentDateString() {
    std::string date = GameUtils::time2str(CommonUtils::serverTime());
    // time2str() puts a space between day and time, and the underscore makes it one word.
    std::ranges::replace(date, ' ', '_');
    return date;
}

std::string getCurrentDateString_YMD() { return getCurrentDateString_YMD(CommonUtils::serverTime()); }
// The day is the first ten characters: "2024-10-04 05:30:30" becomes "2024-10-04".
std::string getCurrentDateString_YMD(time_t time) { return GameUtils::time2str(time).substr(0, 10); }

bool isScheduled(const std::string& key) { return Scheduler::In().isScheduled(&Director::In(), key); }
