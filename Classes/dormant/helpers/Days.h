#pragma once

#include <ctime>
#include <string>

// Days and hours, as the server has them, and what waits for them.

// Today by the player's clock: 2024-10-04_05:30:30, or only the day.
std::string getCurrentDateString();
std::string getCurrentDateString_YMD();
std::string getCurrentDateString_YMD(time_t time);
// The hours since 1970, with minutes and seconds.
std::string getCurrentTimeString();
// Whether the other one of two times, stored as seconds since 1970, lies on the day after.
bool isNextDay(const std::string& one, const std::string& other);
// What comes before eight in the morning is put off into the hour after eight.
long long getFixedTime(long long time);

// The server's clock stands still until the server tells the time, and nobody's wait for an answer grows longer.
void pauseServerClock();
// Whether one of MyTimeTools' timers is still to come.
bool isScheduled(const std::string& key);
