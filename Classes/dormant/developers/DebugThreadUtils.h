#pragma once

#include <string>
#include <thread>

// Remembers the main thread, so that other code can check whether it runs there.
class DebugThreadUtils {
public:
    static void initInMainThread() { mainThread = std::this_thread::get_id(); }
    static bool checkIsInMainThread_popUpTipsIfNot(const std::string& /*where*/, const std::string& /*what*/) {
        return std::this_thread::get_id() == mainThread;
    }

private:
    static inline std::thread::id mainThread;
};
