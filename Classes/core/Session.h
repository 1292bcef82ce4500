#pragma once

#include <functional>
#include <memory>
#include <type_traits>

#include "engine/base/Ref.h"

// A player's session, from one login screen to the next. Objects with data of the player register here how to clear it.
class Session {
public:
    // `cleanUp` runs once, when the session ends; the latest registered function runs first.
    static void onEnd(std::function<void()> cleanUp);
    static void end();
};

// The session's only instance of T: created on first use, destroyed when the session ends.
//
//     EquipDataManager* EquipDataManager::getInstance() { return &ofSession<EquipDataManager>(); }
template <class T> T& ofSession() {
    constexpr bool isCounted = std::is_base_of_v<Ref, T>;
    using Holder = std::conditional_t<isCounted, RefPtr<T>, std::unique_ptr<T>>;
    static Holder& instance = *new Holder;  // leaked on purpose: exit() must not destroy T
    if (!instance) {
        if constexpr (isCounted) {
            instance = make<T>();
        } else {
            instance = std::make_unique<T>();
        }
        Session::onEnd([] { instance = nullptr; });
    }
    return *instance;
}
