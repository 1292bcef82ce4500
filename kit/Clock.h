#pragma once

#include <functional>

// The time of everything: game, server and host ask here, so that a test can run all three on a clock of its own.
class Clock {
public:
    // Seconds since 1970, as the device has them.
    static double wall();
    // Seconds that only ever grow, for measuring.
    static double steady();

    // Seconds that this thread has computed, whatever else the machine does. Nothing replaces them.
    static double worked();

    // Puts one source behind both; an empty function restores the system's clocks.
    static void replace(std::function<double()> seconds);
};
