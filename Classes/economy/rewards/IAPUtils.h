#pragma once

#include <map>
#include <string>
#include <vector>

#include "economy/rewards/ResourceItemData.h"

// Several rewards that are offered together, for some hours or without an end.
struct IAPPacks {
    std::string name;
    std::vector<ResourceItemData> items;
    int limitTime = 0;  // in hours
    int extraRate = 0;  // what it holds, in percent of what that would cost
};

// The packs of the config data, as they are for this player.
class IAPUtils {
public:
    static IAPUtils* getInstance();

    // After the sign-in, when equipment and league are known.
    void initIAP();
    // Null when there is none of this name.
    const IAPPacks* getPack(const std::string& name) const;
    int getPackLimitTime(const std::string& name) const;  // in seconds

private:
    std::map<std::string, IAPPacks> packs;
};
