#include "core/KeyBackControl.h"

#include <algorithm>

void KeyBackControl::pushKeyBackCallFunc(const std::string& name, std::function<void()> handler, Ref* owner) {
    forgetTheDead();
    if (!entries.empty() && entries.back().name == name && entries.back().owner.get() == owner) return;
    entries.push_back({name, std::move(handler), owner});
}

void KeyBackControl::popKeyBackCallFunc(const Ref* owner) {
    const auto newest =
        std::find_if(entries.rbegin(), entries.rend(), [=](const Entry& entry) { return entry.owner.get() == owner; });
    if (newest != entries.rend()) entries.erase(std::next(newest).base());
}

void KeyBackControl::keyBackCalled() {
    forgetTheDead();
    if (entries.empty()) return;
    const Entry newest = entries.back();  // the handler may well clear the stack
    const RefPtr<Ref> owner = newest.owner.get();
    if (newest.handler) newest.handler();
}

void KeyBackControl::forgetTheDead() {
    std::erase_if(entries, [](const Entry& entry) { return !entry.owner; });
}
