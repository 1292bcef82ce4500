#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

// What the back key does: it asks the screen or pop-up that opened last. Each takes back its own handler when it
// closes, and a handler whose owner is gone counts no more.
class KeyBackControl {
public:
    // Ignored when the newest handler is this screen's own one of the same name: it has only come back. Two pop-ups of
    // one kind are two handlers.
    void pushKeyBackCallFunc(const std::string& name, std::function<void()> handler, Ref* owner);
    // The newest one of this owner.
    void popKeyBackCallFunc(const Ref* owner);
    // The handler stays; whoever closes in answer takes it away.
    void keyBackCalled();
    void clear() { entries.clear(); }

private:
    struct Entry {
        std::string name;
        std::function<void()> handler;
        WeakPtr<Ref> owner;
    };
    void forgetTheDead();

    std::vector<Entry> entries;
};
