#pragma once

#include <functional>
#include <vector>

#include "NetSystem/NetModels/KeptKey.h"
#include "economy/rewards/ResourceItemData.h"
#include "economy/shop/ShopStock.h"

// What the shop has for this player now: what he has bought already, and when there is more. The server keeps it.
class MenuShopData2022 {
public:
    // ---- Times until which something waits, each kept under its key
    static int checkTimer(const KeptKey<int>& end);  // seconds left
    static void recordTimer(const KeptKey<int>& end, int seconds);

    // ---- Offers of the day. A day lasts 24 hours from when its offers were drawn.
    static const std::vector<Shop2021DayItem>& getDayOffers();
    // Begins a new day when the last one is over.
    static void setDailyRes(const std::function<void(bool succeeded)>& done);
    // What one purchase gives now. Empty when no equipment could be drawn for an offer of pieces.
    static ResourceItemData getDayGoods(int offer);
    static std::vector<int> getDayBuyCounts();  // by offer
    // Whether there is still some of it today. Pieces that would be of no use are not sold.
    static bool isDayOfferLeft(int offer);
    static void saveDayBuyData(int offer);
    // Worth a red dot.
    static bool dayHasFreeItem();

    // ---- Chests, of which the first one is cheaper, and goods for PK score, of which there are only some a day
    static int getChestDiscount(int chest);
    static void addChestBuyCount(int chest);
    static std::vector<int> getPkScoreCounts();
    static void addPkScoreBuyCount(int good);
};
