#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

// Named events between parts of the game that do not know each other. Synchronous: the data lives for the call only.
class Events {
public:
    using Function = std::function<void(void* data)>;
    using Handle = int;

    // The custom events, whose listeners the reset of a session removes.
    static Events& In();
    // The notification centre, untouched by that reset.
    static Events& notifications();

    // With an owner, the listener goes when the owner does, and the owner stays alive for the call.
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
        std::shared_ptr<const bool> life;  // of the owner
        bool gone() const { return !function || (life && !*life); }
    };

    template <class Test> void removeIf(Test test);

    std::vector<std::shared_ptr<Entry>> entries;  // by priority, equal ones in the order of registration
    Handle lastHandle = 0;
};
