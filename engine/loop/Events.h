#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

// Event bus between parts of the game that don't know each other. Synchronous: `data` is only valid during the call.
class Events {
public:
    using Function = std::function<void(void* data)>;
    using Handle = int;

    // Custom events. The reset of a session removes their listeners.
    static Events& In();
    // Notifications. Their listeners survive that reset.
    static Events& notifications();

    // Listeners with a lower priority are called first. A listener is removed when its owner is destroyed; the owner is
    // kept alive during the call.
    Handle listen(const std::string& name, Function function, Ref* owner = nullptr, int priority = 0);
    void dispatch(const std::string& name, void* data = nullptr);

    void remove(Handle handle);
    void removeAllOf(const Ref* owner);
    void removeAll();

private:
    struct Entry {
        Handle handle;
        int priority;
        std::string name;
        Function function;
        Ref* owner;
        std::shared_ptr<const bool> ownerAlive;  // false once the owner is destroyed
        bool isGone() const { return !function || (ownerAlive && !*ownerAlive); }
    };

    template <class Test> void removeIf(Test test);

    std::vector<std::shared_ptr<Entry>> entries;  // sorted by priority, then by registration
    Handle lastHandle = 0;
};
