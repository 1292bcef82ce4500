#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/StoreKeys.h"
#include "NetSystem/connection/PendingWrites.h"
#include "engine/base/Ref.h"

// Cache of the player's key-value store on the server, with the keys of StoreKeys.h. Reads return at once; a write
// takes effect when the server has confirmed it.
class UserDefaultNetDataCenter : public Ref {
public:
    using Done = std::function<void(bool)>;

    static UserDefaultNetDataCenter* getInstance();

    // Fetches all values, at the start of a session. Until then, every key has its default, and writes of single keys
    // are ignored.
    void preGetAllNetUserDefault(Done done);
    // All fetched keys with their defaults.
    static std::vector<StoreValue> getDefaults();
    // Those of the skin events alone.
    static std::vector<StoreValue> getSkinEventDefaults();

    template <class T> T getDataForKey(const StoreKey<T>& key) const {
        const auto found = values.find(key.name);
        return found == values.end() ? key.defaultValue : as<T>(found->second);
    }
    // Includes writes that aren't confirmed yet. Always compute the next value of a key (a sum, a counter, one more
    // bit) from this one: writes hold absolute values, and would undo pending ones.
    template <class T> T getNewestDataForKey(const StoreKey<T>& key) const {
        return as<T>(pendingWrites.get(key.name, getDataForKey(key)));
    }

    template <class T>
    void setDataForKey(const StoreKey<T>& key, std::type_identity_t<T> value, Done done = nullptr,
                       bool playAnim = true) {
        send({key, std::move(value)}, std::move(done), playAnim);
    }
    // Writes all values or none. `tag` becomes part of the request's name.
    void setDataForKey(const std::vector<StoreValue>& values, Done done, const std::string& tag);
    // Changes only the cache.
    void setDataForKeyLocal(const StoreValue& value);

private:
    template <class T> static T as(const Value& value) {
        if constexpr (std::is_same_v<T, bool>) return value.toBool();
        if constexpr (std::is_same_v<T, int>) return value.toInt();
        if constexpr (std::is_same_v<T, std::string>) return value.toText();
    }

    void send(const StoreValue& value, Done done, bool playAnim);
    // Marks the values as pending, and returns the callback for the server's reply.
    Done addPending(const std::vector<StoreValue>& values, const Done& done);

    std::map<std::string, Value> values;
    PendingWrites<std::string, Value> pendingWrites;
};

inline UserDefaultNetDataCenter& store() { return *UserDefaultNetDataCenter::getInstance(); }
