/*
 * Advances timed actions on nodes. Actions holds them in one list, and tick() starts the fresh
 * ones, advances the rest and stops those that report their end. Stopping only empties an entry,
 * because tick() may be walking the list; its last line removes the empty ones.
 */
#include "engine/scene/Action.h"

#include <algorithm>

#include "engine/scene/Node.h"

bool IntervalAction::initWithDuration(float seconds) {
    duration = seconds;
    return true;
}

void IntervalAction::startWithTarget(Node* node) {
    Action::startWithTarget(node);
    elapsed = 0;
}

float IntervalAction::advance(float seconds) {
    elapsed += seconds;
    // With a duration of 2, 0.5 seconds give a share of 0.25. A duration of 0 skips the division
    // and ends at once.
    if (elapsed < duration) {
        update(float(elapsed / duration));
        return running;
    }
    update(1);
    return float(elapsed - duration);
}

Actions& Actions::In() {
    static Actions& actions = *new Actions;  // outlives every node
    return actions;
}

void Actions::run(Action& action, Node& node) {
    const auto same = [&](const Running& r) { return r.action.get() == &action; };
    if (std::any_of(all.begin(), all.end(), same)) {
        if (action.getTarget() == &node) return;
        stop(action);
    }
    all.push_back({&action, &node, true});
}

void Actions::stop(const Action& action) {
    for (Running& running : all) {
        if (running.action.get() != &action) continue;
        // Emptied before stop() is called, with a reference that keeps the action alive meanwhile.
        const RefPtr<Action> kept = std::exchange(running.action, nullptr);
        kept->stop();
    }
}

void Actions::stopAll(const Node& node) {
    for (size_t i = 0; i < all.size(); ++i) {
        if (all[i].node == &node && all[i].action) stop(*all[i].action);
    }
}

Action* Actions::find(const Node& node, int tag) const {
    for (const Running& running : all) {
        if (running.action && running.node == &node && running.action->getTag() == tag) return running.action;
    }
    return nullptr;
}

void Actions::tick(float seconds) {
    // An action may run, stop and destroy anything, itself and its node included; what it runs starts in the next step.
    const size_t count = all.size();
    for (size_t i = 0; i < count; ++i) {
        // A fresh action on an inactive node stays fresh, and reads its start values only when the
        // node is active.
        if (!all[i].action || !all[i].node->isActive()) continue;
        const RefPtr<Action> action = all[i].action;
        const RefPtr<Node> node = all[i].node;
        const bool fresh = std::exchange(all[i].fresh, false);
        if (fresh) action->startWithTarget(node);
        if (!all[i].action) continue;
        if (action->advance(fresh ? 0 : seconds) == Action::running) continue;
        // If the action was stopped and run again meanwhile, this entry is empty and the new one
        // must survive.
        if (all[i].action == action) stop(*action);
    }
    std::erase_if(all, [](const Running& running) { return !running.action; });
}
