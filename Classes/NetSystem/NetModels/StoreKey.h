#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "kit/Log.h"

// A key of the player's key-value store on the server, with its default for new players. StoreKeys.h lists them all.
template <class T> struct StoreKey {
    std::string name;
    T atFirst{};
};

// A key with the value to store, or with its default.
struct StoreValue : WPair {
    template <class T> StoreValue(const StoreKey<T>& key) : StoreValue(key, key.atFirst) {}
    template <class T>
    StoreValue(const StoreKey<T>& key, std::type_identity_t<T> value) : WPair{key.name, std::move(value)} {}
};

namespace key {

// The keys of StoreKeys.h that are fetched at sign-in, with their defaults.
inline std::vector<StoreValue>& all() {
    static std::vector<StoreValue> values;
    return values;
}

template <class T> StoreKey<T> ask(const StoreKey<T>& key) {
    all().push_back(key);
    return key;
}
template <class T> StoreKey<T> stored(const std::string& name, T atFirst) {
    const bool isTaken = std::ranges::find(all(), name, &StoreValue::key) != all().end();
    if (isTaken) Log::error("duplicate store key \"%s\"", name.c_str());
    return ask<T>({name, std::move(atFirst)});
}
inline StoreKey<std::string> stored(const std::string& name, const char* atFirst) {
    return stored(name, std::string(atFirst));
}

// Numbered keys, such as "dailyShopBuyTime1": one for each default.
inline std::vector<StoreKey<int>> stored(const std::string& name, int number, std::initializer_list<int> atFirst) {
    std::vector<StoreKey<int>> keys;
    for (const int value : atFirst) keys.push_back(stored(name + std::to_string(number++), value));
    return keys;
}

}  // namespace key
