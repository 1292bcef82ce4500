#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/tree/Node.h"

// Passes the back key to the topmost screen or pop-up. `BaseLayer` and `ModalLayer` register their handlers here while
// they are shown; a handler ends with its owner.
class KeyBackControl {
public:
    static KeyBackControl& In();

    // Ignored if the newest handler has the same name and owner, as when a screen is shown again. Two pop-ups of one
    // kind are two handlers.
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
