#pragma once

#include <functional>

// Gives what is in a chest, without a slot: as a reward, from the shop, or out of one that has just been opened.
class ChestAwardDistributer {
public:
    // Coins, and pieces of a random equipment of each quality; the bonus adds this share of the pieces. `onShown` runs
    // when the player has closed the pop-up that shows the coins.
    static void distributeAwards_network(int chestId, int rankLvl, std::function<void(bool succeeded)> done = nullptr,
                                         std::function<void()> onShown = nullptr, float bonus = 0);
    static int withBonus(int pieces, float bonus);
};
