#pragma once

#include <functional>

// For whoever tries the gifts of the day and doesn't want to wait for tomorrow.
class GiftLevers {
public:
    using Done = std::function<void(bool succeeded)>;

    // ---- Rewards for an absence
    // More quick ones count as taken today, or fewer, but never less than none.
    static void addOfflineAdCount(int count, const Done& done);
    static void resetOfflineCount(const Done& done);
    // Everything about them is as for a new player.
    static void testRandom(const Done& done);

    // ---- Lucky wheels
    static void debugReset(const Done& done);
    // A pause begins, which lasts as long as the config data say.
    static void recordTime(const Done& done);
    // Of the pause; 0 before the first one, below 0 after it.
    static int getSecond();
};
