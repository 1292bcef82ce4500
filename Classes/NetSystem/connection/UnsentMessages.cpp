/*
 * Stores each account's unacknowledged messages as JSON under a key of its own, so accounts on one
 * device don't mix.
 */
#include "NetSystem/connection/UnsentMessages.h"

#include "kit/KeyValueStore.h"

namespace {

std::string keyOf(const std::string& account) { return "unsentMessages " + account; }

}  // namespace

UnsentMessages UnsentMessages::load(const std::string& account) {
    // Text that can't be read gives an empty struct instead of an error.
    return ajson::tryRead<UnsentMessages>(KeyValueStore::getText(keyOf(account))).value_or(UnsentMessages());
}

void UnsentMessages::remove(const std::string& account) { KeyValueStore::remove(keyOf(account)); }

void UnsentMessages::save(const std::string& account) const { KeyValueStore::set(keyOf(account), ajson::write(*this)); }
