#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/base/Ref.h"

// One player's time in the game, from his login screen to the next one. Whoever knows something of him registers here
// how it forgets it; nobody else keeps a list of them.
class Session {
public:
    // Runs once, when the session ends: the newest first.
    static void atEnd(std::function<void()> forget);
    static void end();
};

// The one T of this session: made when it is first asked for, gone with its player.
//
//     EquipDataManager* EquipDataManager::getInstance() { return &ofSession<EquipDataManager>(); }
template <class T> T& ofSession() {
    constexpr bool isCounted = std::is_base_of_v<Ref, T>;
    using Holder = std::conditional_t<isCounted, RefPtr<T>, std::unique_ptr<T>>;
    static Holder& instance = *new Holder;  // a program that ends all of a sudden takes nothing apart
    if (!instance) {
        if constexpr (isCounted) {
            instance = make<T>();
        } else {
            instance = std::make_unique<T>();
        }
        Session::atEnd([] { instance = nullptr; });
    }
    return *instance;
}
