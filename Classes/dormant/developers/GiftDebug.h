#pragma once

#include <functional>

// Debug functions that reset the limits and waiting times of daily gifts.
class GiftDebug {
public:
    using Done = std::function<void(bool succeeded)>;

    // ---- Offline rewards
    // Changes the number of quick rewards taken today; fails if it would become negative.
    static void addOfflineAdCount(int count, const Done& done);
    static void resetOfflineCount(const Done& done);
    // Resets all data of the offline rewards to those of a new player.
    static void testRandom(const Done& done);

    // ---- Lucky wheels
    static void debugReset(const Done& done);
    // Starts the waiting time between spins, whose length is in the config data.
    static void recordTime(const Done& done);
    // Remaining seconds of the waiting time; 0 before the first one, negative after it.
    static int getSecond();
};
