#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tree/Node.h"

// What the back key does: it asks the screen or pop-up that lies on top. `BaseLayer` and `ModalLayer` enter themselves
// here while they are shown; a handler whose owner is gone counts no more.
class KeyBackControl {
public:
    static KeyBackControl& In();

    // Ignored when the newest handler is this screen's own one of the same name: it has only come back. Two pop-ups of
    // one kind are two handlers.
    void pushKeyBackCallFunc(const std::string& name, std::function<void()> handler, Node* owner);
    // The newest one of this owner.
    void popKeyBackCallFunc(const Node* owner);
    // The handler stays; whoever closes in answer takes it away. Nobody is asked whom no touch could reach.
    void keyBackCalled();
    // Whether the key would reach this screen, or something in it: what waits under a question may rest.
    bool isOnTop(const Node& screen);
    void clear() { entries.clear(); }

private:
    struct Entry {
        std::string name;
        std::function<void()> handler;
        WeakPtr<Node> owner;
    };
    void forgetTheDead();
    const Entry* findTop();

    std::vector<Entry> entries;
};
