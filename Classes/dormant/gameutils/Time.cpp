/*
 * Gives the wall clock as numbers or as local date and time, and draws random numbers. The texts
 * all go through format().
 */
#include <cstdlib>
#include <ctime>

#include "dormant/gameutils/GameUtils.h"
#include "kit/Clock.h"

namespace {

// Empty for a time beyond all calendars.
std::string format(const char* pattern, time_t time) {
    std::tm local;
    if (!localtime_r(&time, &local)) return "";
    // With a year of four digits the longest pattern gives 19 characters, so they fit with room to
    // spare.
    char text[40];
    return {text, std::strftime(text, sizeof text, pattern, &local)};
}

}  // namespace

long GameUtils::getTimestamp() { return long(Clock::wall()); }
long long GameUtils::getCurrMillisecond() { return static_cast<long long>(Clock::wall() * 1000); }
std::string GameUtils::time2str(const long& time) { return format("%Y-%m-%d %H:%M:%S", time); }
std::string GameUtils::getCurrDate() { return format("%Y-%m-%d", getTimestamp()); }
std::string GameUtils::getCurrTime() { return format("%H:%M:%S", getTimestamp()); }

// With a wider type no range is too large.
int GameUtils::randomNum(int low, int high) {
    // Both ends can be drawn: from 1 to 6 count is 6, and a drawn 13 gives 1 + 13 % 6 = 2. If high
    // is low - 1, count is 0, by which % can't divide.
    const int64_t count = int64_t(high) - low + 1, drawn = std::rand();
    return int(low + (count == 0 ? drawn : drawn % count));
}

// Scales a draw of up to 2^31 - 1 to between 0 and 1; 2^30 gives the middle of the range.
float GameUtils::randomNum(float low, float high) { return low + (high - low) * float(std::rand()) * 0x1p-31f; }
