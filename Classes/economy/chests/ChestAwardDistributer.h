#pragma once

#include <functional>

// Gives the player the contents of a chest, whether it was opened in a slot, bought or won as a reward.
class ChestAwardDistributer {
public:
    // Coins, and for each quality pieces of a random item. A bonus of 0.5 adds half as many pieces. `onShown` runs when
    // the player closes the reward pop-up.
    static void distributeAwards_network(int chestId, int rankLvl, std::function<void(bool succeeded)> done = nullptr,
                                         std::function<void()> onShown = nullptr, float bonus = 0);
    static int withBonus(int pieces, float bonus);
};
