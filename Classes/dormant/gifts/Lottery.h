#pragma once

#include <functional>
#include <string>
#include <vector>

#include "economy/rewards/ResourceItemData.h"

// A wheel with five prizes, each of which can be won once a day.
class Lottery {
public:
    static constexpr int prizes = 5;

    // Draws one of the remaining prizes at random; -1 if there are none.
    static int drawOnce();
    // Seconds until the next draw is allowed.
    static int getLeftTimeToDraw();
    static bool isRewardGetted(int prize);
    // Number of prizes that haven't been won today.
    static int getLeftReward();
    // Whether the next draw is the free one, the first of the day.
    static bool isCurrentFreeDraw() { return getLeftReward() == prizes; }
    static bool isAllGeted() { return getLeftReward() == 0; }
    static std::vector<ResourceItemData> getRewards();
    static void distributeReward(int prize, std::function<void(bool succeeded)> done);
};

// Picks one of the prizes not won yet, weighted by `rates`, by a random number; -1 if there are none.
int pickPrize(const std::vector<int>& rates, const std::string& won, unsigned roll);
