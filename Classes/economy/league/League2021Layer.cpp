/*
 * Works out the player's league, trophies and match rewards from synchronised store values, the
 * league table and a choice kept on the device. Most getters build on getReceiveList, getRankLevel
 * or getClickIndex, which replace missing or out-of-range values. After a match, changeTrophy
 * computes the new count for the chosen league, unlocks a league if the total allows it, and hands
 * the trophies to save, which also updates the record and the ranking number.
 */
#include "economy/league/League2021Layer.h"

#include <algorithm>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/NumberList.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/RandomCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/league/PackOffers.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "kit/Log.h"
#include "ui/base/FlyingObjectsMgr.h"

namespace {

constexpr const char* chosenKey = "LeagueKey";  // on this device

bool isLeague(int index) { return index >= 0 && index < int(leagueCount); }

}  // namespace

const std::vector<LeagueItem>& League2021Layer::loadJsonConfigIfEmpty() {
    static const std::vector<LeagueItem> leagues = [] {
        const char* const file = "league2021.json";
        // If the file can't be parsed, the list starts out empty. The static variable makes this
        // run once, so the error is logged at most once.
        std::vector<LeagueItem> list = ajson::tryRead<LeagueDatas>(Files::read(file)).value_or(LeagueDatas()).list;
        if (list.size() != leagueCount)
            Log::error("%s has %d leagues instead of %d", file, int(list.size()), int(leagueCount));
        // Callers index the table with any level below leagueCount and don't check its size.
        // Leagues that the file lacks get the default values.
        list.resize(leagueCount);
        return list;
    }();
    return leagues;
}

int League2021Layer::getRankLevel() {
    const int level = store().getDataForKey(key::unlockedLeague);
    // The result serves as an index into the table, so a stored value outside of it must not get
    // through.
    return std::clamp(level, 0, int(leagueCount) - 1);
}

int League2021Layer::getMaxUnlock() { return getOpenLeague(getTotalCup(), getRankLevel(), loadJsonConfigIfEmpty()); }

int League2021Layer::getRankLevelTitle() { return loadJsonConfigIfEmpty()[size_t(getRankLevel())].title; }

int League2021Layer::getRankLevelCup(int index) {
    return isLeague(index) ? loadJsonConfigIfEmpty()[size_t(index)].unLockTrophyCnt : 0;
}

int League2021Layer::getTotalCup() { return countTrophies(getReceiveList()); }

int League2021Layer::getMostTrophies() {
    // The stored record can be lower than the present total, for example if it was never written.
    return std::max(store().getNewestDataForKey(key::mostTrophies), getTotalCup());
}

// Old accounts only have a total, which is distributed over the leagues.
Trophies League2021Layer::getReceiveList() {
    const std::string text = store().getNewestDataForKey(key::leagueTrophies);
    // Text without exactly ten numbers is treated like that of an old account.
    if (const std::optional<Trophies> trophies = trophiesFromText(text)) return *trophies;
    return distributeTrophies(NetDataCenter::getInstance()->getUserInfo().RanksNum, loadJsonConfigIfEmpty());
}

// ---- The chosen league

int League2021Layer::getClickIndex() { return std::clamp(KeyValueStore::getInt(chosenKey), 0, getMaxUnlock()); }

// Stored unchecked, as getClickIndex limits it on reading: a stored 7 gives 4 while 4 is the
// highest open league.
void League2021Layer::setClickIndex(int index) { KeyValueStore::set(chosenKey, index); }

const LeagueItem& League2021Layer::getLeagueData() { return loadJsonConfigIfEmpty()[size_t(getClickIndex())]; }

int League2021Layer::getTrophyCnt(bool win) { return win ? getLeagueData().trophyWin : getLeagueData().trophyLose; }

int League2021Layer::getStarCnt(bool win) { return win ? getLeagueData().starWin : getLeagueData().starLose; }

int League2021Layer::getChestRid(bool base) {
    return base ? getLeagueData().baseChest : pickChest(getLeagueData(), RandomCenter::In().getRandOfEvent(0, true));
}

void League2021Layer::changeTrophy(int delta, const std::function<void(bool)>& done) {
    Trophies trophies = getReceiveList();
    int& current = trophies[size_t(getClickIndex())];
    // What the limits leave of `delta`: with 95 trophies and a limit of 100, a win of 10 counts as
    // 5; with 3 trophies, a loss of 5 counts as -3.
    const int won = addTrophies(current, delta, getLeagueData()) - current;
    current += won;

    // Declared before the writes below so that it exists while they are made. The callback holds
    // copies of `done` and `won`, as it may run after this method has returned.
    const Batch batch("League2021Data::UpdateData", [done, won](bool succeeded) {
        if (succeeded && won > 0) FlyingObjectsMgr::getInstance()->addAmount(FlyingObjectsMgr::Rank, "league", won);
        if (done) done(succeeded);
    });
    const int level = getRankLevel();
    // Uses the local trophies, since the new count isn't stored yet. A defeat never unlocks a
    // league, even on an old account whose total would allow it. If one win opens two leagues,
    // only the higher one's pack is offered.
    const int newLevel = delta > 0 ? getOpenLeague(countTrophies(trophies), level, loadJsonConfigIfEmpty()) : level;
    if (newLevel > level) {
        store().setDataForKey(key::unlockedLeague, newLevel);
        PackOffers::setShowIAPPack(newLevel);
    }
    save(trophies, done);
}

void League2021Layer::reSetRank(int total) {
    const std::vector<LeagueItem>& leagues = loadJsonConfigIfEmpty();
    const Batch batch("League2021Data::UpdateData");
    // Starts from league 0, so unlike changeTrophy this can also lower the rank level.
    store().setDataForKey(key::unlockedLeague, getOpenLeague(total, 0, leagues));
    save(distributeTrophies(total, leagues), nullptr);
}

void League2021Layer::save(const Trophies& trophies, const std::function<void(bool)>& done) {
    const int cups = countTrophies(trophies);
    // getMostTrophies includes the total stored so far, so it has to be read before the new
    // trophies replace it. Otherwise a defeat could lose a peak that was never recorded.
    store().setDataForKey(key::mostTrophies, std::max(getMostTrophies(), cups));
    store().setDataForKey(key::leagueTrophies, toText(trophies), done);
    GameDataBaseManager::getInstance()->setRankNum_network(cups, nullptr);
}
