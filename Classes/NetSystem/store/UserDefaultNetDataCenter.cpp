/*
 * Serves the player's values from a map that a fetch fills, and changes the map only when the
 * server has confirmed a write. Each write first marks its values as pending, with a ticket per
 * value; the reply's callback copies confirmed values into the map and then drops the tickets, so
 * a refused write leaves the map as it was. Callbacks hold the cache weakly: a reply that comes
 * after its end changes nothing, but still reaches the caller's `done`.
 */
#include "NetSystem/store/UserDefaultNetDataCenter.h"

#include <algorithm>

#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "core/Session.h"
#include "core/tables/Tables.h"
#include "kit/Log.h"

using Sender = SocketSendMsgUtils_userDefault;

UserDefaultNetDataCenter* UserDefaultNetDataCenter::getInstance() { return &ofSession<UserDefaultNetDataCenter>(); }

// ---- Reading

void UserDefaultNetDataCenter::preGetAllNetUserDefault(Done done) {
    const std::vector<StoreValue> requested = getDefaults();
    Sender::sendMsg_userDefaultGet("preGetAllNetUserDefault", {requested.begin(), requested.end()},
                                   [store = weak(this), done](bool succeeded, const Sender::Map& all) {
                                       // Replaces the whole map. After a failure the map stays as
                                       // it was, so in a new session reads still give the
                                       // defaults.
                                       if (store && succeeded) store->values = all;
                                       if (done) done(succeeded);
                                   });
}

std::vector<StoreValue> UserDefaultNetDataCenter::getDefaults() {
    std::vector<StoreValue> all = key::fetched();
    const int maxFreeTickets = cfg::Tables::In().cup2022Config.get(0).value;
    // The number of free tickets comes from the config table. The key must be in key::fetched(),
    // as the entry found is written directly.
    std::ranges::find(all, key::freeCupTickets.name, &StoreValue::key)->value = maxFreeTickets;
    std::ranges::copy(getSkinEventDefaults(), std::back_inserter(all));
    return all;
}

std::vector<StoreValue> UserDefaultNetDataCenter::getSkinEventDefaults() {
    std::vector<StoreValue> all;
    for (const auto& event : cfg::Tables::In().maxGift2023Config.rows()) {
        if (event->skinId <= 0) continue;
        all.push_back(key::skinEventLevelOf(event->skinId));
        all.push_back(key::skinEventReceivedOf(event->skinId));
    }
    return all;
}

// ---- Writing

void UserDefaultNetDataCenter::send(const StoreValue& value, Done done, bool playAnim) {
    // An empty map means that nothing was fetched yet, so the write is dropped without a log
    // entry. In both cases `done` isn't called.
    if (!values.contains(value.key)) {
        if (!values.empty()) Log::error("\"%s\" was not fetched at sign-in: is it in StoreKeys.h?", value.key.c_str());
        return;
    }
    Sender::sendMsg_userDefaultSet("setDataForKey", value.key, value.value, addPending({value}, done), playAnim);
}

void UserDefaultNetDataCenter::setDataForKey(const std::vector<StoreValue>& changed, Done done,
                                             const std::string& tag) {
    Sender::sendMsg_userDefaultSet("setDataForKeys" + tag, {changed.begin(), changed.end()}, addPending(changed, done),
                                   true);
}

UserDefaultNetDataCenter::Done UserDefaultNetDataCenter::addPending(const std::vector<StoreValue>& changed,
                                                                    const Done& done) {
    std::vector<int> tickets;
    // Keeps the order of `changed`, so that tickets[i] belongs to changed[i] when the reply
    // arrives.
    for (const auto& [key, value] : changed) tickets.push_back(pendingWrites.add(key, value));

    return [store = weak(this), changed, tickets, done](bool confirmed) {
        for (size_t i = 0; store && i < changed.size(); ++i) {
            if (confirmed) store->setDataForKeyLocal(changed[i]);
            store->pendingWrites.remove(changed[i].key, tickets[i]);
        }
        if (done) done(confirmed);
    };
}

// A key that wasn't fetched is ignored, so the map keeps the set of keys that the fetch gave it.
void UserDefaultNetDataCenter::setDataForKeyLocal(const StoreValue& value) {
    const auto found = values.find(value.key);
    if (found != values.end()) found->second = value.value;
}
