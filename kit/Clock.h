#pragma once

#include <functional>

// The clock of game and server. A test can replace it for both.
class Clock {
public:
    // Seconds since 1970, by the device's clock.
    static double wall();
    // Monotonic seconds, for measuring.
    static double steady();

    // CPU time of the calling thread, in seconds. Not affected by replace().
    static double cpuTime();

    // Replaces wall() and steady() by one function; an empty one restores the system's clocks.
    static void replace(std::function<double()> seconds);
};
