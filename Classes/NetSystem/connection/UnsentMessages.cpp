#include "NetSystem/connection/UnsentMessages.h"

#include "kit/KeyValueStore.h"

namespace {

std::string keyOf(const std::string& account) { return "unsentMessages " + account; }

}  // namespace

UnsentMessages UnsentMessages::of(const std::string& account) {
    return ajson::tryRead<UnsentMessages>(KeyValueStore::getText(keyOf(account))).value_or(UnsentMessages());
}

void UnsentMessages::forget(const std::string& account) { KeyValueStore::remove(keyOf(account)); }

void UnsentMessages::keep(const std::string& account) const { KeyValueStore::set(keyOf(account), ajson::write(*this)); }
