#pragma once

#include <functional>
#include <vector>

#include "NetSystem/NetModels/StoreKey.h"
#include "economy/rewards/ResourceItemData.h"
#include "economy/shop/ShopStock.h"

// The player's state of the shop, stored on the server: purchase counts, cooldowns and the offers of the day.
class MenuShopData2022 {
public:
    // ---- Cooldowns; each key stores the time at which one ends
    static int checkTimer(const StoreKey<int>& end);  // seconds left
    static void recordTimer(const StoreKey<int>& end, int seconds);

    // ---- Offers of the day. A day lasts 24 hours.
    static const std::vector<Shop2021DayItem>& getDayOffers();
    // Starts a new day if the last one is over: picks items for some offers, and resets the counts.
    static void setDailyRes(const std::function<void(bool succeeded)>& done);
    // What one purchase gives. Empty when no item could be drawn for an offer of pieces.
    static ResourceItemData getDayGoods(int offer);
    static std::vector<int> getDayBuyCounts();  // by offer
    // False when the offer is sold out today, or has nothing of use to the player.
    static bool isDayOfferLeft(int offer);
    static void saveDayBuyData(int offer);
    // True while an offer for free or for a video is left. The menu's shop button has a red dot then.
    static bool dayHasFreeItem();

    // ---- Chests, the first of each kind at a discount, and goods for PK score, which have a daily limit
    static int getChestDiscount(int chest);  // the percentage to pay
    static void addChestBuyCount(int chest);
    static std::vector<int> getPkScoreCounts();
    static void addPkScoreBuyCount(int good);
};
