/*
 * Edits the gift counters and the end of the wheel's waiting time in the data store, handing
 * `done` on with each write. recordTime stores when the wait ends, and getSecond derives the
 * remaining time from that.
 */
#include "dormant/developers/GiftDebug.h"

#include "NetSystem/connection/NetTimeSys.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/tables/Tables.h"

namespace {

int now() { return int(NetTimeSys::getInstance()->getRealTime()); }

// Resets all values whose keys start with `prefix` to those of a new player.
void reset(const std::string& prefix, const std::string& tag, const GiftDebug::Done& done) {
    // The list starts from the defaults, so a key without a default value isn't reset.
    std::vector<StoreValue> keys = UserDefaultNetDataCenter::getDefaults();
    std::erase_if(keys, [&](const StoreValue& pair) { return !pair.key.starts_with(prefix); });
    store().setDataForKey(keys, done, tag);
}

}  // namespace

void GiftDebug::addOfflineAdCount(int count, const Done& done) {
    // With 3 taken, a count of -2 stores 1. A count of -4 would give -1, so nothing is stored and
    // `done` gets false.
    const int taken = store().getNewestDataForKey(key::quickOfflineCount) + count;
    if (taken >= 0) return store().setDataForKey(key::quickOfflineCount, taken, done);
    if (done) done(false);
}

void GiftDebug::resetOfflineCount(const Done& done) { store().setDataForKey(key::quickOfflineCount, 0, done); }
void GiftDebug::testRandom(const Done& done) { reset("offline", "offline::testRandom", done); }
void GiftDebug::debugReset(const Done& done) { reset("turntable", "Turntable2023DataSingleton::reset", done); }

void GiftDebug::recordTime(const Done& done) {
    store().setDataForKey(key::turntableWaitEnd, now() + cfg::Tables::In().common().turntableWaitSeconds, done);
}

int GiftDebug::getSecond() {
    const int end = store().getNewestDataForKey(key::turntableWaitEnd);
    // An end of 0 stands for no recorded wait. An end of 1000 gives 60 at 940, and -30 at 1030.
    return end == 0 ? 0 : end - now();
}
