/*
 * Formats remaining time for display and resets the shop's stored counters.
 */
#include "dormant/gameutils/ShopTools.h"

#include <cstdio>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/shop/MenuShopData2022.h"

std::string shopTools::getTimeStr(int seconds) {
    // Minutes are what is left after full hours: 3725 seconds give "01H02MIN", without the 5
    // seconds, and 125 give "02MIN05S".
    const int hours = seconds / 3600, minutes = seconds / 60 % 60;
    char text[32];
    if (hours > 0) {
        std::snprintf(text, sizeof text, "%02dH%02dMIN", hours, minutes);
    } else {
        std::snprintf(text, sizeof text, "%02dMIN%02dS", minutes, seconds % 60);
    }
    return text;
}

void shopTools::debugReset() {
    // Ten zeros, each with a comma before it, including the first.
    constexpr const char* none = ",0,0,0,0,0,0,0,0,0,0";
    UserDefaultNetDataCenter::getInstance()->setDataForKey({{MenuShopData2022::chestCountsKey, none},
                                                            {MenuShopData2022::scoreCountsKey, none},
                                                            {MenuShopData2022::drinkVideoKey, 0}},
                                                           nullptr, "debugReset");
}
