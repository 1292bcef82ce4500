/*
 * Adds up rewards by kind and key until their animation is shown: getPending() collects what is
 * due, and clear() resets the keys that were shown.
 */
#include "ui/base/FlyingObjectsMgr.h"

#include "core/Session.h"

FlyingObjectsMgr* FlyingObjectsMgr::getInstance() { return &ofSession<FlyingObjectsMgr>(); }

void FlyingObjectsMgr::addAmount(Kind kind, const std::string& key, int amount) {
    Entry& entry = entries[kind][key];
    // Amounts for the same key add up: 5 and then 3 give one entry of 8.
    entry = {entry.amount + amount, true};
}

void FlyingObjectsMgr::clear(Kind kind, const Entries& shown) {
    for (const auto& [key, entry] : shown) entries[kind][key] = {};
}

void FlyingObjectsMgr::clearAll() {
    for (Entries& kind : entries) kind.clear();
}

FlyingObjectsMgr::Entries FlyingObjectsMgr::getPending(Kind kind, int& sum) const {
    Entries pending;
    for (const auto& [key, entry] : entries[kind]) {
        if (!entry.pending || entry.amount == 0) continue;
        pending[key] = entry;
        // Adds to the caller's `sum` without resetting it, so it must be initialised before.
        sum += entry.amount;
    }
    return pending;
}
