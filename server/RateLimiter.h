#pragma once

#include <algorithm>
#include <map>

#include "kit/Clock.h"

namespace server {

// A rate limiter with a separate limit for each key: so many actions at once, and one more every few seconds.
template <class Who> class RateLimiter {
public:
    RateLimiter(int most, double secondsForOne) : most(most), secondsForOne(secondsForOne) {}

    // False when the limit is reached.
    bool take(const Who& who) {
        const double now = Clock::steady(), untouched = now - most * secondsForOne;
        if (usedUp.size() >= maxKnown) {
            std::erase_if(usedUp, [untouched](const auto& each) { return each.second <= untouched; });
            maxKnown = 2 * usedUp.size() + 1000;
        }
        double& until = usedUp.try_emplace(who, untouched).first->second;
        const double next = std::max(until, untouched) + secondsForOne;
        if (next > now) return false;
        until = next;
        return true;
    }

private:
    int most;
    double secondsForOne;
    std::map<Who, double> usedUp;  // each one's allowance grows from this time on
    size_t maxKnown = 1000;
};

}  // namespace server
