#pragma once

#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The player's key-value store on the server. The game reads and writes it through its cache, UserDefaultNetDataCenter.
class SocketSendMsgUtils_userDefault : public SocketSendMsgUtils_abstract {
public:
    using Pairs = std::vector<WPair>;
    using Map = std::map<std::string, Value>;
    using OnSet = std::function<void(bool)>;

    static void sendMsg_userDefaultSet(const std::string& name, const std::string& key, const Value& value, OnSet done,
                                       bool playAnim);
    // Without pairs, nothing is sent and `done` never runs.
    static void sendMsg_userDefaultSet(const std::string& name, const Pairs& pairs, OnSet done, bool playAnim);

    // `requested` has the keys with their defaults for the server. What the reply lacks is 0, false or "".
    static void sendMsg_userDefaultGet(const std::string& name, const Pairs& requested, Done<Map> done);
};
