/*
 * Changes stored values that limit the daily gifts, either one by one or all those that share a
 * key prefix. The end of the pause is stored as a point in time, so nothing has to count down:
 * getSecond compares it with the network clock.
 */
#include "dormant/developers/GiftLevers.h"

#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/tables/Tables.h"

namespace {

int now() { return int(NetTimeSys::getInstance()->getRealTime()); }

// Resets all values whose keys start with `prefix` to those of a new player.
void reset(const std::string& prefix, const std::string& tag, const GiftLevers::Done& done) {
    std::vector<StoreValue> keys = UserDefaultNetDataCenter::getFirstValues();
    // What remains is written in a single call, so `done` is passed on once for the whole group.
    std::erase_if(keys, [&](const StoreValue& pair) { return !pair.key.starts_with(prefix); });
    store().setDataForKey(keys, done, tag);
}

}  // namespace

void GiftLevers::addOfflineAdCount(int count, const Done& done) {
    // The sum is checked before writing: 2 taken and a count of -2 store 0, but -3 is refused.
    const int taken = store().getNewestDataForKey(key::quickOfflineCount) + count;
    if (taken >= 0) return store().setDataForKey(key::quickOfflineCount, taken, done);
    if (done) done(false);
}

void GiftLevers::resetOfflineCount(const Done& done) { store().setDataForKey(key::quickOfflineCount, 0, done); }
void GiftLevers::testRandom(const Done& done) { reset("offline", "offline::testRandom", done); }
void GiftLevers::debugReset(const Done& done) { reset("turntable", "Turntable2023DataSingleton::reset", done); }

void GiftLevers::recordTime(const Done& done) {
    store().setDataForKey(key::turntablePause, now() + cfg::Tables::In().common().turntableWaitSeconds, done);
}

int GiftLevers::getSecond() {
    const int end = store().getNewestDataForKey(key::turntablePause);
    // Without this case, a pause that was never recorded would look like one that ended long ago.
    return end == 0 ? 0 : end - now();
}
