#pragma once

#include <ctime>
#include <string>

// Today on the server, by the player's clock: 2024-10-04_05:30:30, or only the day.
std::string getCurrentDateString();
std::string getCurrentDateString_YMD();
std::string getCurrentDateString_YMD(time_t time);
// Whether one of MyTimeTools' timers is still to come.
bool isScheduled(const std::string& key);
