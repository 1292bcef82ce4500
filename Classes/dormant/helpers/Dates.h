#pragma once

#include <ctime>
#include <string>

// Functions for dates, the server's clock and timers.

// Dates are those of the device's time zone.

// The server's time: 2024-10-04_05:30:30.
std::string getCurrentDateString();
// The date of the server's time: 2024-10-04.
std::string getCurrentDateString_YMD();
std::string getCurrentDateString_YMD(time_t time);
// The server's time since 1970 as hours, minutes and seconds.
std::string getCurrentTimeString();
// Whether `other` is on the day after `one`. Both are seconds since 1970.
bool isNextDay(const std::string& one, const std::string& other);
// Moves times before 8:00 to the hour after 8:00; minutes and seconds stay.
long long getFixedTime(long long time);

// Stops the server's clock, and the timeouts of requests with it, until the server sends its time.
void pauseServerClock();
// Whether a timer of MyTimeTools is pending.
bool isScheduled(const std::string& key);
