#pragma once

#include <map>

#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// What the server keeps for the player, value by value. The game reads all of it at once.
class KeptValues : public SocketSendMsgUtils_abstract {
public:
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

    // Any values. The result is a Map, Pairs in the order of the keys, a Value (of the first key), or the reply's JSON
    // as a text.
    using Map = std::map<std::string, Value>;
    using Pairs = std::vector<WPair>;
    template <class Result>
    static void sendMsg_userDefaultGet(const std::string& name, const Pairs& asked, const Done<Result>& done);
    // Adds to numbers and gives the new ones.
    template <class Result>
    static void sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes, const Done<Result>& done);
    // What the server has by now, however the game remembers it.
    static void getUserDefault(const std::string& key, const Value& otherwise, const Done<Value>& done) {
        sendMsg_userDefaultGet("getUserDefault" + key, {{key, otherwise}}, done);
    }
};
