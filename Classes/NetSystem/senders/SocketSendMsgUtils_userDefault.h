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

    // The result is a Value (of the first key), Pairs in the order of the keys, a Map, or the reply's JSON as a text.
    // The pairs asked for say what holds where the server has no value; what a reply lacks is 0, false or "".
    template <class Result>
    static void sendMsg_userDefaultGet(const std::string& name, const Pairs& asked, Done<Result> done);
    // Adds to numbers and gives the new ones.
    template <class Result>
    static void sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes, Done<Result> done);

    // One value of a known kind.
    template <class T> using OnFound = std::function<void(bool found, const T& value, const T& otherwise)>;
    static void sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int otherwise,
                                          OnFound<int> done);
    static void sendMsg_userDefaultGetFloat(const std::string& name, const std::string& key, float otherwise,
                                            OnFound<float> done);
    static void sendMsg_userDefaultGetBool(const std::string& name, const std::string& key, bool otherwise,
                                           OnFound<bool> done);
    static void sendMsg_userDefaultGetString(const std::string& name, const std::string& key,
                                             const std::string& otherwise, OnFound<std::string> done);
};
