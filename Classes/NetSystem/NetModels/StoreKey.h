#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "kit/Log.h"

// A key of the player's key-value store on the server, with its default. StoreKeys.h lists them all.
template <class T> struct StoreKey {
    std::string name;
    T defaultValue{};
};

// A key with the value to store, or with its default.
struct StoreValue : WPair {
    template <class T> StoreValue(const StoreKey<T>& key) : StoreValue(key, key.defaultValue) {}
    template <class T>
    StoreValue(const StoreKey<T>& key, std::type_identity_t<T> value) : WPair{key.name, std::move(value)} {}
};

namespace key {

// The keys that are fetched at sign-in, with their defaults.
inline std::vector<StoreValue>& fetched() {
    static std::vector<StoreValue> values;
    return values;
}

template <class T> StoreKey<T> fetchAtSignIn(const StoreKey<T>& key) {
    fetched().push_back(key);
    return key;
}
template <class T> StoreKey<T> stored(const std::string& name, T defaultValue) {
    const bool isTaken = std::ranges::find(fetched(), name, &StoreValue::key) != fetched().end();
    if (isTaken) Log::error("duplicate store key \"%s\"", name.c_str());
    return fetchAtSignIn<T>({name, std::move(defaultValue)});
}
inline StoreKey<std::string> stored(const std::string& name, const char* defaultValue) {
    return stored(name, std::string(defaultValue));
}

// Numbered keys, such as "dailyShopBuyTime1": one for each default.
inline std::vector<StoreKey<int>> stored(const std::string& name, int number, std::initializer_list<int> defaultValue) {
    std::vector<StoreKey<int>> keys;
    for (const int value : defaultValue) keys.push_back(stored(name + std::to_string(number++), value));
    return keys;
}

}  // namespace key
