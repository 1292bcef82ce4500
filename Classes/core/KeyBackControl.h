#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tree/Node.h"

// Passes the back key to the topmost screen or pop-up. `BaseLayer` and `ModalLayer` register their handlers here while
// they are in the scene. A handler is removed when its owner is destroyed.
class KeyBackControl {
public:
    static KeyBackControl& In();

    // Does nothing if the newest handler has the same name and owner.
    void pushKeyBackCallFunc(const std::string& name, std::function<void()> handler, Node* owner);
    // Removes the owner's newest handler.
    void popKeyBackCallFunc(const Node* owner);
    // Calls the topmost handler, which stays registered. Does nothing if touches to its screen are blocked.
    void keyBackCalled();
    // False if the key would reach another screen, such as a pop-up above this one.
    bool isOnTop(const Node& screen);
    void clear() { entries.clear(); }

private:
    struct Entry {
        std::string name;
        std::function<void()> handler;
        WeakPtr<Node> owner;
    };
    void removeExpired();
    const Entry* findTop();

    std::vector<Entry> entries;
};
