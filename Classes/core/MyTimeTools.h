#pragma once

#include <functional>
#include <string>

// Timers for code that has no node. Keys are global.
class MyTimeTools {
public:
    static void scheduleOnce(float delay, const std::string& key, const std::function<void(float)>& callback);
    static void unschedule(const std::string& key);
};
