#pragma once

#include <algorithm>
#include <initializer_list>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "NetSystem/NetModels/WPair.h"
#include "kit/Log.h"

// Something that the server keeps for a player: its name there, and what a new player has. KeptKeys.h lists them all.
template <class T> struct KeptKey {
    std::string name;
    T atFirst{};
};

// What is to be kept there; without a value, that of a new player.
struct KeptValue : WPair {
    template <class T> KeptValue(const KeptKey<T>& key) : KeptValue(key, key.atFirst) {}
    template <class T>
    KeptValue(const KeptKey<T>& key, std::type_identity_t<T> value) : WPair{key.name, std::move(value)} {}
};

namespace key {

// All that are asked for.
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

// Several names that end in a number.
inline std::vector<KeptKey<int>> kept(const std::string& name, int number, std::initializer_list<int> atFirst) {
    std::vector<KeptKey<int>> keys;
    for (const int value : atFirst) keys.push_back(kept(name + std::to_string(number++), value));
    return keys;
}

}  // namespace key
