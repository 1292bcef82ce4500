#include "NetSystem/store/UserDefaultNetDataCenter.h"

#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "NetSystem/store/ServerKeptKeys.h"
#include "core/Session.h"
#include "kit/Log.h"

using Sender = SocketSendMsgUtils_userDefault;

UserDefaultNetDataCenter* UserDefaultNetDataCenter::getInstance() { return &ofSession<UserDefaultNetDataCenter>(); }

void UserDefaultNetDataCenter::preGetAllNetUserDefault(Done done) {
    Sender::sendMsg_userDefaultGet<Sender::Map>("preGetAllNetUserDefault", getServerKeptKeys(),
                                                [store = weak(this), done](bool succeeded, const Sender::Map& all) {
                                                    if (store && succeeded) store->values = all;
                                                    if (done) done(succeeded);
                                                });
}

// ---- Reading

Value UserDefaultNetDataCenter::getDataForKey(const std::string& key, const Value& otherwise) const {
    const auto found = values.find(key);
    return found == values.end() ? otherwise : found->second;
}

Value UserDefaultNetDataCenter::getNewestDataForKey(const std::string& key, const Value& otherwise) const {
    return sent.get(key, getDataForKey(key, otherwise));
}

void UserDefaultNetDataCenter::getUserDefault(const std::string& key, const Value& otherwise,
                                              std::function<void(bool, const Value&)> done) {
    Sender::sendMsg_userDefaultGet<Value>("getUserDefault" + key, {{key, otherwise}}, std::move(done));
}

// ---- Writing

void UserDefaultNetDataCenter::setDataForKey(const std::string& key, const Value& value, Done done, bool playAnim) {
    if (!values.contains(key)) {
        if (!values.empty()) Log::error("ServerKeptKeys.cpp has no key \"%s\"", key.c_str());
        return;
    }
    Sender::sendMsg_userDefaultSet("setDataForKey", key, value, sending({{key, value}}, done), playAnim);
}

void UserDefaultNetDataCenter::setDataForKey(const std::vector<WPair>& pairs, Done done, const std::string& tag) {
    Sender::sendMsg_userDefaultSet("setDataForKeys" + tag, pairs, sending(pairs, done), true);
}

UserDefaultNetDataCenter::Done UserDefaultNetDataCenter::sending(const std::vector<WPair>& pairs, const Done& done) {
    std::vector<int> tickets;
    for (const auto& [key, value] : pairs) tickets.push_back(sent.add(key, value));

    return [store = weak(this), pairs, tickets, done](bool confirmed) {
        for (size_t i = 0; store && i < pairs.size(); ++i) {
            if (confirmed) store->setDataForKeyLocal(pairs[i].key, pairs[i].value);
            store->sent.remove(pairs[i].key, tickets[i]);
        }
        if (done) done(confirmed);
    };
}

void UserDefaultNetDataCenter::setDataForKeyLocal(const std::string& key, const Value& value) {
    const auto found = values.find(key);
    if (found != values.end()) found->second = value;
}
