/*
 * Writes a time left as text: 3725 seconds become "01H02MIN", and below one hour 125 become
 * "02MIN05S".
 */
#include "economy/shop/ShopStock.h"

#include <cstdio>

std::string getShopTimeString(int seconds) {
    const int hours = seconds / 3600, minutes = seconds / 60 % 60;
    char text[32];
    if (hours > 0) {
        std::snprintf(text, sizeof text, "%02dH%02dMIN", hours, minutes);
    } else {
        std::snprintf(text, sizeof text, "%02dMIN%02dS", minutes, seconds % 60);
    }
    return text;
}
