#pragma once

#include <map>
#include <string>
#include <vector>

#include "economy/rewards/ResourceItemData.h"

// A pack: several rewards in one offer, which may have a time limit.
struct IAPPacks {
    std::string name;
    std::vector<ResourceItemData> items;
    int limitTime = 0;  // in hours
    int extraRate = 0;  // value of the contents in percent of the price
};

// The packs from the config database, with the rewards for this player.
class IAPUtils {
public:
    static IAPUtils* getInstance();

    // Call it after the sign-in: the rewards depend on equipment and league.
    void initIAP();
    // Null when there is none of this name.
    const IAPPacks* getPack(const std::string& name) const;
    int getPackLimitTime(const std::string& name) const;  // in seconds

private:
    std::map<std::string, IAPPacks> packs;
};
