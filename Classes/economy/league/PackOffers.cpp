/*
 * Runs the timed offer that follows the unlocking of a league. setShowIAPPack stores the pack's
 * name and start time, and the getters derive from these whether the offer still runs, so nothing
 * has to be deleted when it ends.
 */
#include "economy/league/PackOffers.h"

#include <algorithm>

#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Helpers.h"
#include "core/Session.h"
#include "economy/league/SystemOpenConditionMgr.h"
#include "economy/rewards/IAPUtils.h"
#include "kit/KeyValueStore.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int lastLeagueWithPack = 4;

}  // namespace

PackOffers& PackOffers::In() { return ofSession<PackOffers>(); }

void PackOffers::setShowIAPPack(int league) {
    // Other leagues have no pack; unlocking one leaves an earlier offer running.
    if (league < 1 || league > lastLeagueWithPack) return;
    KeyValueStore::set("PackageShowed", false);
    // Name and start go together, because the duration depends on the name.
    store().setDataForKey({{key::packName, "rankPack" + std::to_string(league)},
                           {key::packStart, std::to_string(CommonUtils::serverTime())}},
                          nullptr, "setShowIAPPack");
}

const IAPPacks* PackOffers::getRankPack() {
    return getSecondsLeft() > 0 ? IAPUtils::getInstance()->getPack(store().getDataForKey(key::packName)) : nullptr;
}

int PackOffers::getSecondsLeft() {
    if (!SystemOpenConditionMgr::isOpenedByGameCnt_StartPkgSystem()) return 0;
    const int duration = IAPUtils::getInstance()->getPackLimitTime(store().getDataForKey(key::packName));
    const long long start = stringToLL(store().getDataForKey(key::packStart));
    // Started at 1000 with a duration of 3600, the offer has 3000 seconds left at 1600. A start in
    // the future can't stretch it beyond its duration.
    return int(std::clamp<long long>(start + duration - CommonUtils::serverTime(), 0, duration));
}
