#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "kit/Log.h"

// A key of the player's key-value store on the server, with its default for new players. KeptKeys.h lists them all.
template <class T> struct KeptKey {
    std::string name;
    T atFirst{};
};

// A key with the value to store, or with its default.
struct KeptValue : WPair {
    template <class T> KeptValue(const KeptKey<T>& key) : KeptValue(key, key.atFirst) {}
    template <class T>
    KeptValue(const KeptKey<T>& key, std::type_identity_t<T> value) : WPair{key.name, std::move(value)} {}
};

namespace key {

// The keys of KeptKeys.h that are fetched at sign-in, with their defaults.
inline std::vector<KeptValue>& all() {
    static std::vector<KeptValue> values;
    return values;
}

template <class T> KeptKey<T> ask(const KeptKey<T>& key) {
    all().push_back(key);
    return key;
}
template <class T> KeptKey<T> kept(const std::string& name, T atFirst) {
    const bool isTaken = std::ranges::find(all(), name, &KeptValue::key) != all().end();
    if (isTaken) Log::error("two keys are called \"%s\"", name.c_str());
    return ask<T>({name, std::move(atFirst)});
}
inline KeptKey<std::string> kept(const std::string& name, const char* atFirst) {
    return kept(name, std::string(atFirst));
}

// Numbered keys, such as "dailyShopBuyTime1": one for each default.
inline std::vector<KeptKey<int>> kept(const std::string& name, int number, std::initializer_list<int> atFirst) {
    std::vector<KeptKey<int>> keys;
    for (const int value : atFirst) keys.push_back(kept(name + std::to_string(number++), value));
    return keys;
}

}  // namespace key
