/*
 * Keeps a stack of back key handlers, each with a weak pointer to the node that owns it. A key
 * press goes to one entry: findTop() drops entries of destroyed owners, skips hidden ones and
 * compares the z order of their top-level nodes. Handlers stay on the stack until they are popped,
 * cleared or their owner is gone.
 */
#include "core/KeyBackControl.h"

#include <algorithm>

#include "engine/loop/Input.h"
#include "engine/loop/Layer.h"

namespace {

int zOrderOf(const Node& node) { return Scene::topLevelNodeOf(node).getLocalZOrder(); }

}  // namespace

KeyBackControl& KeyBackControl::In() {
    static KeyBackControl& control = *new KeyBackControl;  // never destroyed: the last screens still use it
    return control;
}

void KeyBackControl::pushKeyBackCallFunc(const std::string& name, std::function<void()> handler, Node* owner) {
    removeExpired();
    if (!entries.empty() && entries.back().name == name && entries.back().owner.get() == owner) return;
    entries.push_back({name, std::move(handler), owner});
}

void KeyBackControl::popKeyBackCallFunc(const Node* owner) {
    const auto newest =
        std::find_if(entries.rbegin(), entries.rend(), [=](const Entry& entry) { return entry.owner.get() == owner; });
    // `base()` of a reverse iterator points one element further on, so the step by one is needed
    // to erase the entry that was found.
    if (newest != entries.rend()) entries.erase(std::next(newest).base());
}

// The screen that was opened last is on top, unless another one has a greater z order.
const KeyBackControl::Entry* KeyBackControl::findTop() {
    removeExpired();
    const Entry* top = nullptr;
    for (const Entry& entry : entries) {
        // `>=` lets the later entry win among equal z orders.
        if (entry.owner->isVisibleInTree() && (!top || zOrderOf(*entry.owner) >= zOrderOf(*top->owner))) top = &entry;
    }
    return top;
}

bool KeyBackControl::isOnTop(const Node& screen) {
    const Entry* const top = findTop();
    const Node* node = top ? top->owner.get() : nullptr;
    while (node && node != &screen) node = node->getParent();
    // The screen counts as on top if it owns the top entry or is an ancestor of its owner, and
    // also if there is no entry.
    return node || !top;
}

void KeyBackControl::keyBackCalled() {
    const Entry* const top = findTop();
    if (!top || Input::In().isBarred(*top->owner)) return;
    const Entry kept = *top;  // the handler may well clear the stack
    // Holds the owner until the handler returns, even if the handler removes its screen from the
    // scene.
    const RefPtr<Node> owner = kept.owner.get();
    if (kept.handler) kept.handler();
}

void KeyBackControl::removeExpired() {
    std::erase_if(entries, [](const Entry& entry) { return !entry.owner; });
}
