#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/StoreKey.h"

// When the daily counters of an account were last reset, and on how many days it has been active.
struct AccountDays {
    std::string lastReset;  // "" before the first reset
    int activeDays = 0;
};

// Resets the daily counters on the first start of a local day. Those on the device are reset at once; those on the
// server are returned, to be written in one request.
std::vector<StoreValue> resetForNewDay(const std::string& now, const AccountDays& account);

// Registry for daily limits of higher-level code: each function returns a counter with its value for a new day.
inline std::vector<std::function<StoreValue()>> dailyCounters;
