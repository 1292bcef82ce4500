#include "NetSystem/connection/UnsentMessages.h"

#include "kit/KeyValueStore.h"

namespace {

constexpr const char* key = "unsentMessages";

}  // namespace

UnsentMessages UnsentMessages::of(const std::string& account) {
    const auto kept = ajson::tryRead<UnsentMessages>(KeyValueStore::getText(key));
    return kept && kept->account == account ? *kept : UnsentMessages();
}

void UnsentMessages::forget(const std::string& account) {
    if (!of(account).texts.empty()) KeyValueStore::remove(key);
}

void UnsentMessages::keep() const { KeyValueStore::set(key, ajson::write(*this)); }
