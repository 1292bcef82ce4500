#pragma once

#include <vector>

#include "kit/Model.h"

// The goods of the shop, except those for PK score. The offers of the day are read from the package.

struct Shop2021DayItem {
    enum Payment : int { Coins, Diamonds, Video = 3, Free };

    // The price of the next purchase, after this many today.
    int getPrice(int bought) const { return price + bought * priceDelta; }
    bool isFreeOrVideo() const { return buytype == Video || buytype == Free; }

    int rid = 0;
    int buytype = Coins;
    int buyTimes = 0;  // daily limit
    int amount = 0;
    int price = 0;
    int priceDelta = 0;
    JSON_FIELDS(rid, buytype, buyTimes, amount, price, priceDelta)
};

struct Shop2021DayConfig {
    static constexpr size_t maxOffers = 8;

    std::vector<Shop2021DayItem> list;
    JSON_FIELDS(list)
};

// The price is in diamonds; 0 for a pack that costs a video.
struct ShopPack {
    int amount, price;
};
constexpr ShopPack coinPacks[] = {{2000, 30},     {25000, 240},   {75000, 500},
                                  {175000, 1000}, {700000, 3500}, {2000000, 6000}};
constexpr ShopPack drinkPacks[] = {{10, 0}, {10, 15}, {30, 30}};
constexpr int diamondPacks[] = {80, 500, 1200, 2500, 7500, 16000};
constexpr int secondsBetweenDrinkVideos = 1800;

struct ShopChest {
    // The first one of each kind has a discount.
    int getPercentToPay(int bought) const { return bought == 0 ? firstPercent : 100; }
    int getPrice(int percent) const { return (price * percent + 50) / 100; }

    int chestId, price, firstPercent;
};
constexpr ShopChest shopChests[] = {{206, 60, 50}, {207, 120, 40}, {208, 200, 30}};
