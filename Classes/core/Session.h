#pragma once

#include <functional>
#include <memory>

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
    static std::unique_ptr<T> instance;
    if (!instance) {
        instance = std::make_unique<T>();
        Session::atEnd([] { instance.reset(); });
    }
    return *instance;
}
