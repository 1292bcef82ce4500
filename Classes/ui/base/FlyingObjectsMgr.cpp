#include "ui/base/FlyingObjectsMgr.h"

#include <memory>

namespace {

std::unique_ptr<FlyingObjectsMgr> instance;

}  // namespace

FlyingObjectsMgr* FlyingObjectsMgr::getInstance() {
    if (!instance) instance = std::make_unique<FlyingObjectsMgr>();
    return instance.get();
}

void FlyingObjectsMgr::destroyInstance() { instance.reset(); }

void FlyingObjectsMgr::addAmount(Kind kind, const std::string& key, int amount) {
    Entry& entry = entries[kind][key];
    entry = {entry.amount + amount, true};
}

void FlyingObjectsMgr::clear(Kind kind, const Entries& shown) {
    for (const auto& [key, entry] : shown) entries[kind][key] = {};
}

FlyingObjectsMgr::Entries FlyingObjectsMgr::getPending(Kind kind, int& sum) const {
    Entries pending;
    for (const auto& [key, entry] : entries[kind]) {
        if (!entry.pending || entry.amount == 0) continue;
        pending[key] = entry;
        sum += entry.amount;
    }
    return pending;
}
