#pragma once

#include <functional>
#include <string>
#include <vector>

#include "economy/rewards/ResourceItemData.h"

// A wheel with five prizes, each of which can be won once a day.
class Lottery {
public:
    static constexpr int prizes = 5;

    // Which one the next turn wins: by chance, of those that are left. -1 when there are none.
    static int drawOnce();
    // Seconds.
    static int getLeftTimeToDraw();
    static bool isRewardGetted(int prize);
    static int getLeftReward();
    // The first one of a day.
    static bool isCurrentFreeDraw() { return getLeftReward() == prizes; }
    static bool isAllGeted() { return getLeftReward() == 0; }
    static std::vector<ResourceItemData> getRewards();
    static void distributeReward(int prize, std::function<void(bool succeeded)> done);
};

// The roll falls on one of the prizes that nobody has won, which are as wide as their rates.
int pickPrize(const std::vector<int>& rates, const std::string& won, unsigned roll);
