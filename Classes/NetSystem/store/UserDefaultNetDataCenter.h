#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "NetSystem/NetModels/KeptKeys.h"
#include "NetSystem/connection/SentValues.h"
#include "engine/base/Ref.h"

// What the server keeps for the player, under the keys of KeptKeys.h. Screens read it here at once; a write counts from
// when the server has confirmed it.
class UserDefaultNetDataCenter : public Ref {
public:
    using Done = std::function<void(bool)>;

    static UserDefaultNetDataCenter* getInstance();

    // Fetches everything, at the start of a session. Before that the player has what a new one has.
    void preGetAllNetUserDefault(Done done);
    // What that is, of all keys and of the packaged skin events alone.
    static std::vector<KeptValue> getFirstValues();
    static std::vector<KeptValue> getFirstValuesOfSkinEvents();

    template <class T> T getDataForKey(const KeptKey<T>& key) const {
        const auto found = values.find(key.name);
        return found == values.end() ? key.atFirst : as<T>(found->second);
    }
    // With what is on its way and not yet confirmed. The next value of a key (a sum, a counter, one more bit) is always
    // made from this one: writes hold whole values, and would undo those before them.
    template <class T> T getNewestDataForKey(const KeptKey<T>& key) const {
        return as<T>(sent.get(key.name, getDataForKey(key)));
    }

    template <class T>
    void setDataForKey(const KeptKey<T>& key, std::type_identity_t<T> value, Done done = nullptr,
                       bool playAnim = true) {
        send({key, std::move(value)}, std::move(done), playAnim);
    }
    // All or nothing. The tag tells writes apart that may be under way together.
    void setDataForKey(const std::vector<KeptValue>& values, Done done, const std::string& tag);
    // On this device alone, until the next start.
    void setDataForKeyLocal(const KeptValue& value);

private:
    template <class T> static T as(const Value& value) {
        if constexpr (std::is_same_v<T, bool>) return value.toBool();
        if constexpr (std::is_same_v<T, int>) return value.toInt();
        if constexpr (std::is_same_v<T, std::string>) return value.toText();
    }

    void send(const KeptValue& value, Done done, bool playAnim);
    // Gives the function that takes the answer for these values, which are on their way from now on.
    Done sending(const std::vector<KeptValue>& values, const Done& done);

    std::map<std::string, Value> values;
    SentValues<std::string, Value> sent;
};

inline UserDefaultNetDataCenter& store() { return *UserDefaultNetDataCenter::getInstance(); }
