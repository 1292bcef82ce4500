#pragma once

#include <algorithm>
#include <map>

#include "kit/Clock.h"

namespace server {

// A token bucket for each key: `burst` actions at once, and one more every `interval` seconds.
template <class Key> class RateLimiter {
public:
    RateLimiter(int burst, double interval) : burst(burst), interval(interval) {}

    // Takes a token. False if there is none.
    bool allow(const Key& key) {
        const double now = Clock::steady(), fullSince = now - burst * interval;
        if (refillStarts.size() >= cleanUpSize) {
            std::erase_if(refillStarts, [fullSince](const auto& each) { return each.second <= fullSince; });
            cleanUpSize = 2 * refillStarts.size() + 1000;
        }
        double& refillStart = refillStarts.try_emplace(key, fullSince).first->second;
        const double next = std::max(refillStart, fullSince) + interval;
        if (next > now) return false;
        refillStart = next;
        return true;
    }

private:
    int burst;
    double interval;
    std::map<Key, double> refillStarts;  // the time from which each key's bucket fills up
    size_t cleanUpSize = 1000;
};

}  // namespace server
