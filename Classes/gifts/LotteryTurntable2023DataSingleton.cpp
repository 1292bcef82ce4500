/*
 * Chooses today's prizes for the racket wheel and the pool wheel, and counts the spins used. The
 * racket list and the pool index are drawn at the first request, written to the store and read
 * back from then on, so the wheel on show and a later lottery draw see the same prizes. The prize
 * tables supply the rows, and the player's unlocked rackets can replace or extend them. Free and
 * video spins share one code path and differ in their store key and limit.
 */
#include "gifts/LotteryTurntable2023DataSingleton.h"

#include <algorithm>

#include "NetSystem/store/NumberList.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/tables/Tables.h"
#include "economy/equip/EquipDataManager.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int mainPrize = 2;

const StoreKey<int>& getCountKey(bool video) {
    return video ? key::turntableVideoSpinsUsed : key::turntableFreeSpinsUsed;
}
const PoolRows& poolRows() { return cfg::Tables::In().luckTurntable2023.rows(); }

bool contains(const std::vector<int>& all, int rid) { return std::ranges::find(all, rid) != all.end(); }
void addOnce(std::vector<int>& all, int rid) {
    if (!contains(all, rid)) all.push_back(rid);
}

std::vector<int> getRackets() {
    std::vector<int> rids;
    for (const Equip_abstract* racket : EquipDataManager::getInstance()->getAllUnlockedOrangeRacket()) {
        rids.push_back(racket->info.resourceId);
    }
    return rids;
}

}  // namespace

// ---- Rules

std::vector<int> makeDayRacketData(std::vector<int> prizes, std::vector<int> rackets) {
    constexpr size_t fixed = 3, drawn = 3;
    const std::vector<int> first(prizes.begin(), prizes.begin() + long(std::min(fixed, prizes.size())));
    // Rackets that already stand in a fixed slot are taken out first, so that a draw can't repeat
    // one of them.
    std::erase_if(rackets, [&](int rid) { return contains(first, rid); });
    // With 8 prizes and 2 rackets left, end is min(8, 3 + 2) = 5, so slots 3 and 4 are replaced
    // and the rest keep their table prizes. With no racket left, end is at most 3 and the loop
    // doesn't run, so no number is drawn from an empty range. A drawn racket stays in the list and
    // can come up twice.
    const size_t end = std::min(prizes.size(), fixed + std::min(drawn, rackets.size()));
    for (size_t i = fixed; i < end; ++i) {
        prizes[i] = rackets[size_t(CommonUtils::getRandomInt(0, int(rackets.size()) - 1))];
    }
    return prizes;
}

std::vector<int> getOfferedPrizes(const PoolRows& rows, const std::vector<int>& rackets) {
    // Rows for owners are only collected here; their prizes get in if the player has that racket,
    // in the order of `rackets` rather than of the table. A row is represented by its first goods,
    // and an id found in several rows is listed once.
    std::vector<int> offered, forOwners;
    for (const auto& row : rows) {
        if (row->goodsList.empty()) continue;
        const int rid = row->goodsList.front()->rid;
        if (row->ownerOnly == 0 && row->prizeType == mainPrize) addOnce(offered, rid);
        if (row->ownerOnly == 1) addOnce(forOwners, rid);
    }
    for (const int racket : rackets) {
        if (contains(forOwners, racket)) addOnce(offered, racket);
    }
    return offered;
}

int LotteryTurntable2023DataSingleton::draw(size_t slots) { return CommonUtils::getRandomInt(0, int(slots) - 1); }

// ---- Rackets

LotteryTurntable2023DataSingleton::Prizes LotteryTurntable2023DataSingleton::getRacketPrizes() {
    Prizes prizes;
    const std::vector<int> today = getDayRacketData();
    for (const auto& row : cfg::Tables::In().racketTurntable2023.rows()) {
        prizes.push_back(*row->goods);
        // The row was just appended, so size() - 1 is its index. `today` has one id per row, which
        // getDayRacketData() ensures.
        prizes.back().rid = today[prizes.size() - 1];
    }
    return prizes;
}

std::vector<int> LotteryTurntable2023DataSingleton::getDayRacketData() {
    std::vector<int> prizes;
    for (const auto& row : cfg::Tables::In().racketTurntable2023.rows()) prizes.push_back(row->goods->rid);
    std::vector<int> today = numbersFromText(store().getNewestDataForKey(key::turntableRackets));
    // A stored list counts only if it has one id per table row. Otherwise, as before the first
    // draw or after the table has changed its length, a new one is made and stored.
    if (today.size() == prizes.size()) return today;
    today = makeDayRacketData(prizes, getRackets());
    store().setDataForKey(key::turntableRackets, toText(today));
    return today;
}

// ---- Pools

LotteryTurntable2023DataSingleton::Prizes LotteryTurntable2023DataSingleton::getPoolPrizes(int pool) {
    Prizes prizes;
    const auto index = size_t(getDayPoolIndex());
    for (const auto& row : poolRows()) {
        if (row->pool != pool || row->goodsList.empty()) continue;
        // One index serves all rows, and the remainder fits it to lists of different length: index
        // 5 in a list of 3 goods picks number 2.
        prizes.push_back(*row->goodsList[index % row->goodsList.size()]);
    }
    return prizes;
}

int LotteryTurntable2023DataSingleton::getDayPoolIndex() {
    const int today = store().getNewestDataForKey(key::turntablePool);
    // A negative index means that none has been drawn. With an empty table the result is 0 and
    // nothing is stored, so a later call can still draw.
    if (today >= 0 || poolRows().empty()) return std::max(today, 0);
    const int drawn = draw(poolRows().front()->goodsList.size());
    store().setDataForKey(key::turntablePool, drawn);
    return drawn;
}

int LotteryTurntable2023DataSingleton::getMainPrize(int pool) {
    // The loop runs on after a match, so the last suitable row of the pool decides, while
    // getPoolRoundByRid() stops at its first.
    int rid = 0;
    for (const auto& row : poolRows()) {
        if (row->pool == pool && row->prizeType == mainPrize && !row->goodsList.empty()) {
            rid = row->goodsList.front()->rid;
        }
    }
    return rid;
}

int LotteryTurntable2023DataSingleton::getPoolRoundByRid(int rid) {
    for (const auto& row : poolRows()) {
        const bool isOffered =
            std::ranges::any_of(row->goodsList, [rid](const auto& goods) { return goods->rid == rid; });
        if (row->prizeType == mainPrize && isOffered) return row->pool;
    }
    return 1;
}

std::vector<int> LotteryTurntable2023DataSingleton::getOfferedPrizes() {
    // The leading :: selects the free function; without it the name would mean this method, which
    // takes no arguments.
    return ::getOfferedPrizes(poolRows(), getRackets());
}

// ---- Daily limits

bool LotteryTurntable2023DataSingleton::allowFreeOrSeeAd(bool video) {
    const cfg::CommConfig& config = cfg::Tables::In().common();
    const int limit = video ? config.turntableAdDailyMax : config.turntableFreeDailyMax;
    return store().getNewestDataForKey(getCountKey(video)) < limit;
}

void LotteryTurntable2023DataSingleton::addCount(bool video, int delta, const std::function<void(bool)>& done) {
    const StoreKey<int>& key = getCountKey(video);
    const int count = store().getNewestDataForKey(key) + delta;
    // A negative delta gives spins back. A count that would fall below 0 isn't stored, and the
    // caller is told of the failure: 0 used with delta -1 ends in done(false).
    if (count >= 0) return store().setDataForKey(key, count, done);
    if (done) done(false);
}
