#pragma once

#include <functional>
#include <string>
#include <vector>

#include "NetSystem/NetModels/KeptKey.h"

// What the account remembers of its days.
struct AccountDays {
    std::string lastReset;  // "" before the first one
    int activeDays = 0;     // on which the player came
};

// Lets everything begin anew that counts by the day, on the first start of a local day. What the device counts is reset
// at once; what the server keeps is given back, to be written all together.
std::vector<KeptValue> resetForNewDay(const std::string& now, const AccountDays& account);

// What stands above and can be done a few times a day adds here how often.
inline std::vector<std::function<KeptValue()>> dailyPlays;
