#pragma once

#include <algorithm>
#include <map>

#include "kit/Clock.h"

namespace server {

// How often each of many may do something: so many times at once, and once more every few seconds.
template <class Who> class Allowance {
public:
    Allowance(int most, double secondsForOne) : most(most), secondsForOne(secondsForOne) {}

    // False when he has used it up.
    bool take(const Who& who) {
        const double now = Clock::steady(), untouched = now - most * secondsForOne;
        if (usedUp.size() >= mostKnown) {
            std::erase_if(usedUp, [untouched](const auto& each) { return each.second <= untouched; });
            mostKnown = 2 * usedUp.size() + 1000;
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
    std::map<Who, double> usedUp;  // until which time he has
    size_t mostKnown = 1000;
};

}  // namespace server
