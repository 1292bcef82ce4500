#pragma once

#include <string>

// Functions for the shop that the game doesn't use.
namespace shopTools {

// "01H02MIN", or "02MIN05S" in the last hour.
std::string getTimeStr(int seconds);
// Price in diamonds of the coins that the player lacks.
int getNeededDiamondsCountToBuyCoins(int coins);

// Debug function: resets the purchase limits, and the waiting time until the next video for drinks.
void debugReset();

}  // namespace shopTools
