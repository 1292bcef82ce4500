/*
 * Counts frames for waiting callbacks and calls each when its number has passed. Callbacks may add
 * others while run() goes through the list, so new ones wait in `pending` and removals are
 * collected until the loop has ended.
 */
#include "simulation/control/FrameActCenter.h"

#include <algorithm>

FrameActCenter& FrameActCenter::In() {
    static FrameActCenter center;
    return center;
}

void FrameActCenter::pushFrameAct(const Node* node, int frames, Callback callback, std::string name) {
    (running ? pending : active).push_back({{node, std::move(name)}, frames, std::move(callback)});
}

void FrameActCenter::run() {
    running = true;
    for (size_t i = 0; i < active.size();) {
        // With frames = 2, two runs count up and the third calls. After an erase, `i` already
        // points to the next entry.
        if (!active[i].dropped && active[i].count != active[i].frames) {
            ++active[i++].count;
            continue;
        }
        if (!active[i].dropped) active[i].callback();
        active.erase(active.begin() + i);
    }
    running = false;

    for (const Key& removal : removals) {
        const auto found = std::ranges::find(active, removal, &FrameAct::key);
        if (found != active.end()) active.erase(found);
    }
    removals.clear();
    std::ranges::move(pending, std::back_inserter(active));
    pending.clear();
}

void FrameActCenter::removeActFrom(const Node* node, const std::string& name) {
    for (const FrameAct& act : active) {
        if (act.key == Key{node, name}) removals.push_back(act.key);
    }
}

void FrameActCenter::removeActFrom(const Node* node) {
    for (const FrameAct& act : active) {
        if (act.key.node == node) removals.push_back(act.key);
    }
}

void FrameActCenter::clear() {
    removals.clear();
    if (!running) return active.clear();
    // Emptying the list here would destroy the callback being executed; marked entries are erased
    // uncalled.
    for (FrameAct& act : active) act.dropped = true;
}
