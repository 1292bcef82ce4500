/*
 * Turns time away into random rewards, keeps them on the server until they are collected, and
 * hands them out. getOfflineReward2() loads the stored list, lets OfflineSearch spend the time
 * that earlier searches left over, and stores the longer list together with the seconds spent.
 * Opening the pop-up again therefore continues the same list. receiveOfflineReward() gives the
 * items and then either begins a new period of counting or raises the count of quick rewards.
 */
#include "gifts/OfflineDataSingleton.h"

#include <algorithm>
#include <map>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/tables/Tables.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int coins = 101, diamonds = 102;  // resource ids

// Item types in the config table.
enum Kind : int { Coins = 1, Diamonds, Pieces, CoinsByRank = 12 };

const StoreKey<std::string>& getListKey(bool quick) { return quick ? key::quickOfflineRewards : key::offlineRewards; }
int getNewest(const StoreKey<int>& key) { return store().getNewestDataForKey(key); }

int getCoinsByRank(const cfg::bd::randnum& share) {
    // Here min and max are a fraction, not a range: with getRandCoin() at 500, min 1 and max 4 the
    // result is 500 * 1 / 4 = 125. The product is formed in 64 bits so that it can't overflow an
    // int, and a max of 0 gives no coins instead of a division by zero.
    return share.max ? int(int64_t(ResourceItemDataFactory::getRandCoin()) * share.min / share.max) : 0;
}

std::pair<int, int> createReward(const cfg::bd::offlineitem& item) {
    const int amount = CommonUtils::getRandomInt(item.range->min, item.range->max);
    switch (item.itemType) {
        case Coins: return {coins, amount};
        case Diamonds: return {diamonds, amount};
        case CoinsByRank: return {coins, getCoinsByRank(*item.range)};
        case Pieces: {
            const auto quality = EN_QUALITY_TYPE(item.quality);
            const Equip_abstract* const equip = EquipDataManager::getInstance()->getEquipPtrWithQuality(quality, true);
            return {equip ? equip->info.resourceId : 0, amount};
        }
        default: return {};
    }
}

}  // namespace

// ---- The list

std::string toText(const OfflineRewards& rewards) {
    std::string text;
    for (const auto& [rid, amount] : rewards) text += "|" + std::to_string(rid) + "," + std::to_string(amount) + "|";
    return text;
}

OfflineRewards offlineRewardsFromText(const std::string& text) {
    OfflineRewards rewards;
    for (const std::string& piece : split(text, "|")) {
        const std::vector<std::string> fields = split(piece, ",");
        // Pieces without two fields are skipped, such as an empty one between the two bars that
        // separate neighbouring rewards.
        if (fields.size() >= 2) rewards.emplace_back(int(stringToLL(fields[0])), int(stringToLL(fields[1])));
    }
    return rewards;
}

// ---- The search

int OfflineSearch::draw() {
    // A linear congruential generator: unsigned arithmetic wraps around and the mask keeps 31
    // bits. State 0 becomes 12345, which draws 45. Other constants would change what a given seed
    // finds.
    state = (state * 1103515245 + 12345) & 0x7fffffff;
    return int(state % 100);
}

void OfflineSearch::run(const Items& items, const GetReward& getReward) {
    constexpr int maxDraws = 10000;  // ends the search even if the items cost no time
    // Sorted by group number, so the groups take their turns in a fixed order and a seed leads to
    // the same sequence of draws.
    std::map<int, Items> groups;
    for (const auto& item : items) groups[item->group].push_back(item);
    // The limit is checked between rounds, so a round that has begun still runs through all
    // groups.
    for (int draws = 0; draws < maxDraws && !groups.empty();) {
        for (const auto& [number, group] : groups) {
            ++draws;
            // The first item that costs more than the time left ends the whole search, not just
            // the turn of its group.
            if (!drawFrom(group, getReward)) return;
        }
    }
}

// Takes all items with the rate nearest to the drawn number; of two equally near rates, the larger one. False when too
// little time is left.
bool OfflineSearch::drawFrom(const Items& group, const GetReward& getReward) {
    const int drawn = draw();
    // Compares the negative distance first and the rate second. With rates 20 and 60, a drawn 35
    // picks 20 (distance 15 against 25), and a drawn 40 picks 60, since both are 20 away.
    const auto isWorse = [drawn](const auto& one, const auto& other) {
        return std::pair(-std::abs(one->rate - drawn), one->rate) <
               std::pair(-std::abs(other->rate - drawn), other->rate);
    };
    const int rate = (*std::ranges::max_element(group, isWorse))->rate;
    for (const auto& item : group) {
        if (item->rate != rate) continue;
        if (secondsLeft < item->costSeconds) return false;
        // Rises for each item taken, while `secondsLeft` falls just for those that add() accepts,
        // so the two can drift apart once the list is full.
        secondsSpent += item->costSeconds;
        if (add(getReward(*item))) secondsLeft -= item->costSeconds;
    }
    return true;
}

// False when the list is full: then the item doesn't count against `secondsLeft`.
bool OfflineSearch::add(std::pair<int, int> reward) {
    const auto [rid, amount] = reward;
    // Nothing was found, yet the item's time counts as used.
    if (rid == 0) return true;
    const auto same = std::ranges::find(found, rid, &std::pair<int, int>::first);
    if (same != found.end()) {
        // Adding to the existing entry keeps each id unique and lets a full list still grow in
        // amounts.
        same->second += amount;
        return true;
    }
    if (found.size() >= maxKinds) return false;
    found.push_back(reward);
    return true;
}

// ---- Time

int OfflineDataSingleton::getOfflineSecond() {
    const int start = getNewest(key::offlineStart);
    // A start of 0 means that counting hasn't begun.
    if (start == 0) return 0;
    const int64_t seconds = NetTimeSys::getInstance()->getRealTime() - start;
    // A clock behind the stored start counts as 0, and a longer absence as the limit: with a limit
    // of 28800, 40000 seconds count as 28800.
    return int(std::clamp<int64_t>(seconds, 0, cfg::Tables::In().common().offlineMaxSeconds));
}

bool OfflineDataSingleton::isShowRedPoint() { return getNewest(key::offlineStart) == 0 || isRewardReady(); }

int OfflineDataSingleton::getOfflineHour() {
    for (const auto& item : cfg::Tables::In().common().offlineItems) {
        if (item->itemType != CoinsByRank || item->costSeconds <= 0) continue;
        // The first suitable item decides. At a cost of 600 seconds and 50 coins an item, this is
        // 3600 / 600 * 50 = 300. Items without a cost were skipped above, as they would divide by
        // zero.
        return int(3600.0f / float(item->costSeconds) * float(getCoinsByRank(*item->range)));
    }
    return 0;
}

int OfflineDataSingleton::getOfflineAdCount() { return getNewest(key::quickOfflineCount); }

void OfflineDataSingleton::InitOfflineTime(const Done& done) {
    // With a start already stored, `done` runs before this call returns; otherwise it is left to
    // the batch.
    getNewest(key::offlineStart) == 0 ? recordOfflineTime(done) : done(true);
}

void OfflineDataSingleton::recordOfflineTime(const Done& done) {
    const Batch batch("offline::recordOfflineTime", done);
    store().setDataForKey(key::offlineStart, int(NetTimeSys::getInstance()->getRealTime()));
}

// ---- Rewards

OfflineRewards OfflineDataSingleton::getOfflineReward2(bool quick) {
    const cfg::CommConfig& config = cfg::Tables::In().common();
    OfflineSearch search;
    search.found = offlineRewardsFromText(store().getNewestDataForKey(getListKey(quick)));
    // The seed depends on the start time and the player, so it stays the same until the rewards
    // are collected, and opening the pop-up again can't bring up other kinds. The added 100 gives
    // the quick rewards a sequence of their own.
    search.state =
        uint32_t(getNewest(key::offlineStart)) + uint32_t(HttpDataManager::getUniqueUserId()) + (quick ? 100 : 0);
    // Skips one number for each stored reward: otherwise the search would start with the same items again.
    for (size_t i = 0; i < search.found.size(); ++i) search.draw();
    // Quick rewards are worth a fixed time. The others get what earlier searches haven't used:
    // 7200 seconds counted and 5400 spent leave 1800.
    search.secondsLeft = quick ? config.offlineQuickSeconds : getOfflineSecond() - getNewest(key::offlineSecondsSpent);
    search.maxKinds = size_t(std::max(config.offlineMaxKinds, 0));

    // A quick list is drawn once and then stays as it is; the offline list can grow until it holds
    // the permitted number of kinds.
    const bool hasRoom = quick ? search.found.empty() : search.found.size() < search.maxKinds;
    if (hasRoom) search.run(config.offlineItems, createReward);
    if (search.secondsSpent > 0) {
        // The spent seconds and the list belong in one batch: if just the list were stored, the
        // same time would be turned into rewards again.
        const Batch batch("offline::genreward");
        if (!quick)
            store().setDataForKey(key::offlineSecondsSpent, getNewest(key::offlineSecondsSpent) + search.secondsSpent);
        store().setDataForKey(getListKey(quick), toText(search.found));
    }
    // Sorted after storing, so the stored text keeps the order in which the rewards were found.
    std::ranges::sort(search.found);
    return search.found;
}

void OfflineDataSingleton::receiveOfflineReward(const OfflineRewards& rewards, bool quick, const Done& done) {
    std::vector<ResourceItemData> items;
    for (const auto& [rid, amount] : rewards) {
        const ResourceItemData item = ResourceItemDataFactory::createModel(rid, amount);
        if (item.resourceType != EN_RESOURCE_TYPE::None && amount > 0) items.push_back(item);
    }
    // The callback copies `items`, so the list has to be complete before the batch is created.
    const Batch batch("offline::buttonClickedCallback", [items, done](bool succeeded) {
        // Without items there is no reward pop-up to wait for, so `done` runs at once.
        if (!succeeded || items.empty()) return done(succeeded);
        ResourceDisplayManager::getInstance()->addRewardsToShow_delayTime(items, [done] { done(true); });
    });
    for (const ResourceItemData& item : items) {
        item.give(nullptr, {}, item.getReason("offline_Coins", "offline_diamond"));
    }
    store().setDataForKey(getListKey(quick), "");
    // Quick rewards leave the counted time and its start untouched.
    if (quick) return store().setDataForKey(key::quickOfflineCount, getOfflineAdCount() + 1);
    // Spent seconds refer to the current start time, so both restart together; otherwise the new
    // period would begin with time already used up.
    store().setDataForKey(key::offlineSecondsSpent, 0);
    recordOfflineTime(nullptr);
}
