#pragma once

#include <map>

#include "NetSystem/NetModels/WPair.h"
#include "NetSystem/connection/SocketSendMsgUtils.h"

// Access to single values of the player's key-value store on the server. The game reads them all at once.
class StoredValues : public SocketSendMsgUtils_abstract {
public:
    // Reads one value of a given type. If the server has none, or the request fails, `found` is false and `value` is
    // the fallback.
    template <class T> using OnValue = std::function<void(bool found, const T& value, const T& fallback)>;
    static void sendMsg_userDefaultGetInt(const std::string& name, const std::string& key, int fallback,
                                          OnValue<int> done);
    static void sendMsg_userDefaultGetFloat(const std::string& name, const std::string& key, float fallback,
                                            OnValue<float> done);
    static void sendMsg_userDefaultGetBool(const std::string& name, const std::string& key, bool fallback,
                                           OnValue<bool> done);
    static void sendMsg_userDefaultGetString(const std::string& name, const std::string& key,
                                             const std::string& fallback, OnValue<std::string> done);

    // Reads values of any type, given the keys with a default each. The result is a Map, Pairs in the order of the
    // keys, a Value (of the first key), or a string: the reply's JSON, or the reason of a failure.
    using Map = std::map<std::string, Value>;
    using Pairs = std::vector<WPair>;
    template <class Result>
    static void sendMsg_userDefaultGet(const std::string& name, const Pairs& defaults, const Done<Result>& done);
    // Adds to numeric values and returns the sums.
    template <class Result>
    static void sendMsg_userDefaultDeltaSet(const std::string& name, const Pairs& changes, const Done<Result>& done);
    // Reads the current value from the server, bypassing the game's cache.
    static void getUserDefault(const std::string& key, const Value& fallback, const Done<Value>& done) {
        sendMsg_userDefaultGet("getUserDefault" + key, {{key, fallback}}, done);
    }
};
