#pragma once

#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// The values that the server keeps for the player, each under a name of its own. The game reads and writes them through
// UserDefaultNetDataCenter, which knows them all.
class SocketSendMsgUtils_userDefault : public SocketSendMsgUtils_abstract {
public:
    using Pairs = std::vector<WPair>;
    using Map = std::map<std::string, Value>;
    using OnSet = std::function<void(bool)>;

    static void sendMsg_userDefaultSet(const std::string& name, const std::string& key, const Value& value, OnSet done,
                                       bool playAnim);
    // Nothing is sent, and nobody told, when there are none.
    static void sendMsg_userDefaultSet(const std::string& name, const Pairs& pairs, OnSet done, bool playAnim);

    // The pairs asked for say what holds where the server has no value; what a reply lacks is 0, false or "".
    static void sendMsg_userDefaultGet(const std::string& name, const Pairs& asked, Done<Map> done);
};
