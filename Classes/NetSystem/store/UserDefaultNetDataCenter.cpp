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
    const std::vector<KeptValue> asked = getFirstValues();
    Sender::sendMsg_userDefaultGet("preGetAllNetUserDefault", {asked.begin(), asked.end()},
                                   [store = weak(this), done](bool succeeded, const Sender::Map& all) {
                                       if (store && succeeded) store->values = all;
                                       if (done) done(succeeded);
                                   });
}

std::vector<KeptValue> UserDefaultNetDataCenter::getFirstValues() {
    std::vector<KeptValue> all = key::all();
    const int mostFreeTickets = cfg::Tables::In().cup2022Config.get(0).value;
    std::ranges::find(all, key::freeCupTickets.name, &KeptValue::key)->value = mostFreeTickets;
    std::ranges::copy(getFirstValuesOfSkinEvents(), std::back_inserter(all));
    return all;
}

std::vector<KeptValue> UserDefaultNetDataCenter::getFirstValuesOfSkinEvents() {
    std::vector<KeptValue> all;
    for (const auto& event : cfg::Tables::In().maxGift2023Config.rows()) {
        if (event->skinId <= 0) continue;
        all.push_back(key::skinEventLevelOf(event->skinId));
        all.push_back(key::skinEventReceivedOf(event->skinId));
    }
    return all;
}

// ---- Writing

void UserDefaultNetDataCenter::send(const KeptValue& value, Done done, bool playAnim) {
    if (!values.contains(value.key)) {
        if (!values.empty()) Log::error("nobody has asked the server for \"%s\"", value.key.c_str());
        return;
    }
    Sender::sendMsg_userDefaultSet("setDataForKey", value.key, value.value, sending({value}, done), playAnim);
}

void UserDefaultNetDataCenter::setDataForKey(const std::vector<KeptValue>& changed, Done done, const std::string& tag) {
    Sender::sendMsg_userDefaultSet("setDataForKeys" + tag, {changed.begin(), changed.end()}, sending(changed, done),
                                   true);
}

UserDefaultNetDataCenter::Done UserDefaultNetDataCenter::sending(const std::vector<KeptValue>& changed,
                                                                 const Done& done) {
    std::vector<int> tickets;
    for (const auto& [key, value] : changed) tickets.push_back(sent.add(key, value));

    return [store = weak(this), changed, tickets, done](bool confirmed) {
        for (size_t i = 0; store && i < changed.size(); ++i) {
            if (confirmed) store->setDataForKeyLocal(changed[i]);
            store->sent.remove(changed[i].key, tickets[i]);
        }
        if (done) done(confirmed);
    };
}

void UserDefaultNetDataCenter::setDataForKeyLocal(const KeptValue& value) {
    const auto found = values.find(value.key);
    if (found != values.end()) found->second = value.value;
}
