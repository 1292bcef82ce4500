#pragma once

#include <string>

// More of what economy/shop has.
namespace shopTools {

// "01H02MIN", or "02MIN05S" in the last hour.
std::string getTimeStr(int seconds);
// For what the player lacks.
int getNeededDiamondsCountToBuyCoins(int coins);

// For developers: nothing has been bought yet, and the next video for drinks need not be waited for.
void debugReset();

}  // namespace shopTools
