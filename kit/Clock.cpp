/*
 * Reads the system's clocks in seconds, or one replacement function that stands in for both wall()
 * and steady().
 */
#include "kit/Clock.h"

#include <chrono>
#include <ctime>
#include <mutex>

namespace {

std::mutex mutex;
std::function<double()> replacement;

template <class Source> double read() {
    const std::lock_guard lock(mutex);
    // Runs with the lock held, so the replacement must not call wall(), steady() or replace()
    // itself: the mutex isn't recursive.
    if (replacement) return replacement();
    return std::chrono::duration<double>(Source::now().time_since_epoch()).count();
}

}  // namespace

double Clock::wall() { return read<std::chrono::system_clock>(); }
double Clock::steady() { return read<std::chrono::steady_clock>(); }

double Clock::cpuTime() {
    timespec time;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

void Clock::replace(std::function<double()> seconds) {
    const std::lock_guard lock(mutex);
    replacement = std::move(seconds);
}
