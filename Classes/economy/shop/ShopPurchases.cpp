/*
 * Sells the shop's goods for coins, diamonds, videos or PK score. A purchase first checks what can
 * refuse it, such as a limit or the balance, and then opens a batch in which it pays, gives the
 * goods and, where something is counted, records the purchase. The batch is a local object, so it
 * has to be created before the payment and stay in scope until the last of these steps. Statistics
 * and the caller's callback wait for its success. Where a video is the price, the batch is opened
 * only after the video has been watched.
 */
#include "economy/shop/ShopPurchases.h"

#include "NetSystem/NetModels/Settings.h"
#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/connection/Batch.h"
#include "NetSystem/friends/SnsDataSingleton.h"
#include "NetSystem/host/ADSdk.h"
#include "core/tables/Tables.h"
#include "economy/GameDataBaseManager.h"
#include "economy/rewards/IapNewSystemUtil.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "economy/shop/MenuShopData2022.h"

namespace {

using Factory = ResourceItemDataFactory;
using Shop = MenuShopData2022;
using Done = ShopPurchases::Done;

constexpr const char* videoPage = "free";
constexpr const char* packBatch = "ShopItemCoins::buttonClickedCallback";

GameDataBaseManager* wallet() { return GameDataBaseManager::getInstance(); }

// The properties are taken by value, so adding the count leaves the caller's map as it was.
void track(const std::string& event, ADSdk::Map properties = {}) {
    properties["count"] = 1;
    ADSdk::getInstance()->trackGameEvent(event, properties);
}

// ---- Paying

void payDiamonds(int price, const char* reason) { wallet()->addDaimond_network(-price, reason, nullptr); }

bool hasVideo() { return ADSdk::getInstance()->hasVideo(videoPage); }

// A video that is broken off has no effect at all: no goods, no waiting time, no statistics.
// Callers check hasVideo first.
void watchVideo(const std::function<void()>& watched) {
    const auto onEnd = [watched](bool isWatched) {
        if (isWatched) watched();
    };
    ADSdk::getInstance()->playVideoWithCallBack(onEnd, videoPage);
}

// The callback of a purchase's batch: runs both functions if it has succeeded.
Batch::Done afterPurchase(const Done& onBought, const std::function<void()>& trackPurchase = nullptr) {
    // Everything is captured by value, because the answer arrives after the purchase function has
    // returned. Either function may be empty, and the statistics are sent before the screen is
    // refreshed.
    return [=](bool succeeded) {
        if (succeeded && trackPurchase) trackPurchase();
        if (succeeded && onBought) onBought();
    };
}

void give(const ResourceItemData& goods, const char* reason) { goods.give(nullptr, {.isShown = true}, reason); }

// ---- Offers of the day

void trackOffer(int index, const ResourceItemData& goods) {
    // One purchase can send several events: a suit for a video sends "day_shop_get",
    // "suit_shop_get", "ad_shop_get" and "ad_play". Costs are sent as negative numbers.
    const Shop2021DayItem& offer = Shop::getDayOffers().at(size_t(index));
    track("day_shop_get", {{"pack", index}});
    if (goods.getEquip()) {
        track(goods.equipType == EQUIP_SUIT ? "suit_shop_get" : "equip_shop_get", {{"cost", -offer.price}});
    }
    if (offer.buytype == Shop2021DayItem::Free) track("free_shop_get");
    if (offer.buytype != Shop2021DayItem::Video) return;
    track("ad_shop_get");
    const char* const kind = RewardKind::of(goods.resourceType).statistics;
    track("ad_play", {{"ad_type", std::string("shop_ad_") + kind}});
}

// The common end of all four ways to pay for an offer of the day. It checks nothing, so limit and
// balance must have been checked before. An empty pay function means that nothing is deducted, as
// for a video or a free offer.
void getgoods(int offer, const std::function<void()>& pay, const Done& onBought) {
    const ResourceItemData goods = Shop::getDayGoods(offer);
    const Batch batch("shop2021::getGoodsCallback", afterPurchase(onBought, [=] { trackOffer(offer, goods); }));
    if (pay) pay();
    give(goods, goods.getReason("shop2021day_getcoin", "shop2021day_getgem"));
    Shop::saveDayBuyData(offer);
}

// The payment is only prepared here. It runs inside getgoods, so that it belongs to the same batch
// as the goods.
void payByCoin(int offer, int price, const Done& onBought) {
    const auto pay = [=] { wallet()->addCoin_network(-price, "shop2021", nullptr); };
    if (IapNewSystemUtil::canPayCoins(price)) getgoods(offer, pay, onBought);
}

void payByGem(int offer, int price, const Done& onBought) {
    const auto pay = [=] { payDiamonds(price, "gift2021_buyCoins"); };
    if (IapNewSystemUtil::canPayDiamonds(price)) getgoods(offer, pay, onBought);
}

void payByAd(int offer, const Done& onBought) {
    if (!hasVideo()) return;
    const std::vector<std::string>& events = Settings::In().dayOfferEvents;
    // Offer 0 has no event, and offer 1 uses the first entry. The list comes from the settings and
    // may be shorter than the offers: with three entries, offer 4 sends nothing. The event goes
    // out before the video starts, so it also counts videos that are broken off.
    if (offer >= 1 && offer <= int(events.size())) ADSdk::getInstance()->sendAdjustEvent(events[size_t(offer) - 1]);
    watchVideo([=] { getgoods(offer, nullptr, onBought); });
}

}  // namespace

void ShopPurchases::enableVideoButton(ui::Button& button, bool on) { ADSdk::enableVideoButton(button, videoPage, on); }

void ShopPurchases::buyDayOffer(int index, const Done& onBought) {
    const Shop2021DayItem& offer = Shop::getDayOffers().at(size_t(index));
    const int count = Shop::getDayBuyCounts().at(size_t(index));
    // The limit is checked at the tap as well, whatever the button on the screen still shows.
    if (!Shop::isDayOfferLeft(index)) return;
    // The price rises with the purchases already made: at a price of 100 and a priceDelta of 20,
    // the third one costs 140. The payment is a plain number from the package, and one that the
    // enum doesn't know, such as 2, sells nothing.
    switch (offer.buytype) {
        case Shop2021DayItem::Coins: return payByCoin(index, offer.getPrice(count), onBought);
        case Shop2021DayItem::Diamonds: return payByGem(index, offer.getPrice(count), onBought);
        case Shop2021DayItem::Video: return payByAd(index, onBought);
        case Shop2021DayItem::Free: return getgoods(index, nullptr, onBought);
        default: return;
    }
}

// ---- Chests

void ShopPurchases::buyChest(int index, const Done& onBought) {
    const ShopChest& chest = shopChests[index];
    // The price is fixed before the purchase is counted. Chest 206 costs 60, so at 50 percent the
    // player pays 30.
    const int price = chest.getPrice(Shop::getChestDiscount(index));
    if (!IapNewSystemUtil::canPayDiamonds(price)) return;
    const Batch batch(packBatch, afterPurchase(onBought, [=] { track("buyChest" + std::to_string(index + 1)); }));
    payDiamonds(price, "shop2021_buyChest");
    give(Factory::createModel_chest(chest.chestId), "shop");
    // Counting the purchase is what ends the discount, since getPercentToPay grants it only while
    // none has been bought.
    Shop::addChestBuyCount(index);
}

// Unlike buyChest this doesn't count the purchase, which is why the discount survives. It sends no
// statistics of its own either.
void ShopPurchases::buyChestAtFullPrice(int index, const Done& onBought) {
    const ShopChest& chest = shopChests[index];
    if (!IapNewSystemUtil::canPayDiamonds(chest.price)) return;
    const Batch batch(packBatch, afterPurchase(onBought));
    payDiamonds(chest.price, "shop2021_buyChest");
    give(Factory::createModel_chest(chest.chestId), "shop");
}

// ---- Drinks and coins

void ShopPurchases::buyEnergy(int index, const Done& onBought) {
    // For the packs with a price in diamonds. The shop's cells send pack 0, whose price is 0, to
    // watchForEnergy instead.
    const ShopPack& pack = drinkPacks[index];
    if (!IapNewSystemUtil::canPayDiamonds(pack.price)) return;
    const Batch batch("buyEnergy::buttonClickedCallback",
                      afterPurchase(onBought, [=] { track("buy_drink" + std::to_string(index + 1)); }));
    payDiamonds(pack.price, "shop2021_buyEnergy");
    give(Factory::createModel_enduranceDrink(pack.amount), "shop");
}

void ShopPurchases::watchForEnergy(const Done& onBought) {
    // The waiting time is checked here too, so the rule doesn't depend on the state of the button.
    if (Shop::checkTimer(key::drinkVideoWaitEnd) > 0 || !hasVideo()) return;
    watchVideo([=] {
        const Batch batch("shop2021::AdEndurance", afterPurchase(onBought, [] {
                              track("ad_play", {{"ad_type", "get_endurancedrink"}});
                          }));
        give(Factory::createModel_enduranceDrink(drinkPacks[0].amount), "shop");
        // The 1800 seconds run from the reward and not from the start of the video, so a video
        // that is broken off costs no waiting.
        Shop::recordTimer(key::drinkVideoWaitEnd, secondsBetweenDrinkVideos);
    });
}

void ShopPurchases::buyCoin(int index, const Done& onBought) {
    const ShopPack& pack = coinPacks[index];
    if (!IapNewSystemUtil::canPayDiamonds(pack.price)) return;
    // The first pack reports 2000 as "get" and -30 as "cost".
    const Batch batch(packBatch, afterPurchase(onBought, [=] {
                          track("buy_gold", {{"get", pack.amount}, {"cost", -pack.price}});
                      }));
    payDiamonds(pack.price, "shop2021_buyCoins");
    give(Factory::createModel_coins(pack.amount), "shop2021_buyCoins");
}

// ---- For PK score, whose balance the wallet doesn't check

void ShopPurchases::buyForPkScore(int index, const Done& onBought) {
    const cfg::ShopPkScore2023& good = cfg::Tables::In().shopPkScore2023.get(index + 1);
    const ResourceItemData goods = Factory::createModel(good.goods->rid, good.goods->count);
    // A row whose goods can't be made is refused before anything is paid.
    if (goods.resourceType == EN_RESOURCE_TYPE::None) return;
    // The limit comes before the balance, so a sold-out good stays silent even if the score is too
    // low.
    if (Shop::getPkScoreCounts().at(size_t(index)) >= good.dailyLimit) return;
    if (SnsDataSingleton::getInstance()->getPkScore() < good.price) {
        return IapNewSystemUtil::popUpTipsWhenNotEnoughPkScore();
    }

    const Batch batch("pkscore::buttonClickedCallback", afterPurchase(onBought));
    wallet()->addSnsPkScore_network(-good.price, "pkscore_buySnsPkScore", nullptr);
    give(goods, goods.getReason("pkscore_coins", "pkscore_diamond"));
    Shop::addPkScoreBuyCount(index);
}
