/*
 * Formats remaining times, converts missing coins to diamonds, and resets stored shop limits for
 * debugging.
 */
#include "dormant/economy/ShopTools.h"

#include <cstdio>

#include "NetSystem/store/UserDefaultNetDataCenter.h"

std::string shopTools::getTimeStr(int seconds) {
    const int hours = seconds / 3600, minutes = seconds / 60 % 60;
    char text[32];
    // From an hour on, the seconds are dropped: 3725 gives "01H02MIN". Below that, 125 gives
    // "02MIN05S".
    if (hours > 0) {
        std::snprintf(text, sizeof text, "%02dH%02dMIN", hours, minutes);
    } else {
        std::snprintf(text, sizeof text, "%02dMIN%02dS", minutes, seconds % 60);
    }
    return text;
}

int shopTools::getNeededDiamondsCountToBuyCoins(int coins) {
    constexpr int coinsPerDiamond = 25;
    // Rounds up, so that the diamonds always cover the coins: 25 coins cost 1 diamond, 26 cost 2,
    // and 0 cost none.
    return (coins + coinsPerDiamond - 1) / coinsPerDiamond;
}

void shopTools::debugReset() {
    store().setDataForKey({key::chestPurchases, key::scoreGoodsPurchases, key::drinkVideoWaitEnd}, nullptr,
                          "debugReset");
}
