/*
 * Reads and writes the shop state kept in the store: end times, purchase counts as lists of
 * numbers in text form, and the items drawn for the day. The offers themselves come from a JSON
 * file, and an offer's position in it also selects its count and its drawn item. setDailyRes has
 * to succeed before the offers of a new day can be read.
 */
#include "economy/shop/MenuShopData2022.h"

#include <algorithm>

#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/NumberList.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "kit/Files.h"
#include "kit/Log.h"

namespace {

constexpr int secondsPerDay = 86400;

int64_t now() { return NetTimeSys::getInstance()->getRealTime(); }

// Brings the list to a fixed length, so that goods without a stored count have 0. A stored 2 and 1
// become 2, 1 and eight zeros; numbers beyond the length are dropped.
std::vector<int> getCounts(const StoreKey<std::string>& key, size_t length = 10) {
    std::vector<int> counts = numbersFromText(store().getNewestDataForKey(key));
    counts.resize(length);
    return counts;
}

// Rewrites the whole list with one count raised. An index outside the ten counts makes at() throw.
void addOne(const StoreKey<std::string>& key, int index) {
    std::vector<int> counts = getCounts(key);
    ++counts.at(size_t(index));
    store().setDataForKey(key, toText(counts));
}

// Grey is the table's default, so another quality marks the kinds whose item is drawn.
bool isRandomEquip(const Shop2021DayItem& offer) {
    return RewardKind::of(ResourceItemDataFactory::getResourceType(offer.rid)).options.quality != QUALITY_GREY;
}

}  // namespace

// ---- Times

int MenuShopData2022::checkTimer(const StoreKey<int>& end) {
    // An end 30 seconds ahead gives 30; one that passed 5 seconds ago gives 0 instead of -5.
    return int(std::max<int64_t>(store().getNewestDataForKey(end) - now(), 0));
}

// A negative duration leaves the stored end as it is, while 0 ends the cooldown at once.
void MenuShopData2022::recordTimer(const StoreKey<int>& end, int seconds) {
    if (seconds >= 0) store().setDataForKey(end, int(now() + seconds));
}

// ---- Offers of the day

const std::vector<Shop2021DayItem>& MenuShopData2022::getDayOffers() {
    // Read on the first call and then kept, so references to the offers stay valid.
    static const std::vector<Shop2021DayItem> offers = [] {
        const char* const file = "shopday.json";
        const auto config = ajson::tryRead<Shop2021DayConfig>(Files::read(file));
        if (!config) Log::error("%s is missing or damaged", file);
        std::vector<Shop2021DayItem> list = config.value_or(Shop2021DayConfig()).list;
        // Offers over the limit are cut, because the counts are read with just maxOffers entries.
        // A missing file gives an empty list.
        list.resize(std::min(list.size(), Shop2021DayConfig::maxOffers));
        return list;
    }();
    return offers;
}

void MenuShopData2022::setDailyRes(const std::function<void(bool)>& done) {
    // While the day still runs this counts as success, and nothing is written.
    if (checkTimer(key::dayOffersEnd) > 0) return done(true);
    std::vector<StoreValue> values = {
        {key::dayOffersEnd, int(now() + secondsPerDay)}, key::dayOfferPurchases, {key::dayEquipsDrawn, true}};
    const std::vector<Shop2021DayItem>& offers = getDayOffers();
    for (int i = 0; i < int(offers.size()); ++i) {
        if (!isRandomEquip(offers[size_t(i)])) continue;
        const Equip_abstract* const equip = ResourceItemDataFactory::getEquipModel(offers[size_t(i)].rid);
        // The draw is stored, so that the offer keeps its item all day instead of changing with
        // each redraw. 0 stands for no item.
        values.push_back({key::dayEquips[size_t(i)], equip ? equip->info.resourceId : 0});
    }
    // The new end, the counts and the items go out in one call, so that they belong to the same
    // day.
    store().setDataForKey(values, done, "setDailyRes");
}

// Offers of a random kind use the stored draw; creating them from their own id would draw again.
ResourceItemData MenuShopData2022::getDayGoods(int index) {
    using Factory = ResourceItemDataFactory;
    const Shop2021DayItem& offer = getDayOffers().at(size_t(index));
    if (!isRandomEquip(offer)) return Factory::createModel(offer.rid, offer.amount);
    const int drawn = store().getDataForKey(key::dayEquips[size_t(index)]);
    return Factory::createModel_equips(Factory::getEquipModel(drawn), offer.amount);
}

std::vector<int> MenuShopData2022::getDayBuyCounts() {
    return getCounts(key::dayOfferPurchases, Shop2021DayConfig::maxOffers);
}

// Tests the day's limit first, then whether the goods are of use: pieces aren't once their item
// has its maximum.
bool MenuShopData2022::isDayOfferLeft(int offer) {
    if (getDayBuyCounts().at(size_t(offer)) >= getDayOffers().at(size_t(offer)).buyTimes) return false;
    const ResourceItemData goods = getDayGoods(offer);
    const Equip_abstract* const equip = goods.getEquip();
    return equip ? !equip->isMaxCountPiece() : goods.resourceType != EN_RESOURCE_TYPE::None;
}

void MenuShopData2022::saveDayBuyData(int offer) {
    std::vector<int> counts = getDayBuyCounts();
    ++counts.at(size_t(offer));
    store().setDataForKey(key::dayOfferPurchases, toText(counts).substr(1));  // this list starts without a comma
}

bool MenuShopData2022::dayHasFreeItem() {
    for (int i = 0; i < int(getDayOffers().size()); ++i) {
        if (getDayOffers()[size_t(i)].isFreeOrVideo() && isDayOfferLeft(i)) return true;
    }
    return false;
}

// ---- Chests and goods for PK score

int MenuShopData2022::getChestDiscount(int chest) {
    // Depends on the purchases so far, so read it before addChestBuyCount counts the current one.
    return shopChests[chest].getPercentToPay(getCounts(key::chestPurchases).at(size_t(chest)));
}

void MenuShopData2022::addChestBuyCount(int chest) { addOne(key::chestPurchases, chest); }
std::vector<int> MenuShopData2022::getPkScoreCounts() { return getCounts(key::scoreGoodsPurchases); }
void MenuShopData2022::addPkScoreBuyCount(int good) { addOne(key::scoreGoodsPurchases, good); }
