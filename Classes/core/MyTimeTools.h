#pragma once

#include <functional>
#include <string>

// Timers of those who are no node. All share their names.
class MyTimeTools {
public:
    static void scheduleOnce(float delay, const std::string& key, const std::function<void(float)>& callback);
    static void unschedule(const std::string& key);
};
