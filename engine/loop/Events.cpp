/*
 * Keeps named listeners in one sorted list and calls the matching ones synchronously. Each
 * dispatch works on a snapshot, so callbacks may add or remove listeners. Removals go through
 * removeIf(), which also empties the entry's function, and that is how a running dispatch notices
 * them. Entries of destroyed owners may stay listed until the end of the next dispatch, whatever
 * its name.
 */
#include "engine/loop/Events.h"

#include <algorithm>

Events& Events::In() {
    static Events& events = *new Events;  // never destroyed: destructors at exit still call it
    return events;
}

Events& Events::notifications() {
    static Events& events = *new Events;
    return events;
}

Events::Handle Events::listen(const std::string& name, Function function, Ref* owner, int priority) {
    auto entry = std::make_shared<Entry>(
        Entry{++lastHandle, priority, name, std::move(function), owner, owner ? owner->aliveFlag() : nullptr});
    const auto after = [](int priority, const auto& other) { return priority < other->priority; };
    // Inserts behind entries of equal priority: with priorities 0, 0, 5, a new 0 lands at index 2.
    entries.insert(std::upper_bound(entries.begin(), entries.end(), priority, after), std::move(entry));
    return lastHandle;
}

void Events::dispatch(const std::string& name, void* data) {
    std::vector<std::shared_ptr<Entry>> called;
    for (const auto& entry : entries) {
        if (entry->name == name) called.push_back(entry);
    }
    for (const auto& entry : called) {
        if (entry->isGone()) continue;
        // The callback may drop the last other reference to its owner, which must outlive the
        // call.
        const RefPtr<Ref> kept = entry->owner;
        const Function function = entry->function;  // a copy: it may remove its own listener
        function(data);
    }
    removeIf([](const Entry& entry) { return entry.isGone(); });
}

template <class Test> void Events::removeIf(Test test) {
    std::vector<Function> gone;  // destroyed last: destructors of captured objects may add or remove listeners
    std::erase_if(entries, [&](const auto& entry) {
        if (!test(*entry)) return false;
        gone.push_back(std::exchange(entry->function, nullptr));  // a running dispatch skips it
        return true;
    });
}

void Events::remove(Handle handle) {
    removeIf([=](const Entry& entry) { return entry.handle == handle; });
}

void Events::removeAllOf(const Ref* owner) {
    // Null matches the listeners that were registered without an owner.
    removeIf([=](const Entry& entry) { return entry.owner == owner; });
}

void Events::removeAll() {
    removeIf([](const Entry&) { return true; });
}
