/*
 * Runs actions on nodes, one step per tick. `all` holds the running actions in the order of their
 * start, while each node links its own ones through `older` and `newer`; run() and stop() keep
 * both in step. During a tick, entries are only emptied or appended, so callbacks may start, stop
 * or move actions without shifting the indices; removeGaps() closes the holes afterwards.
 */
#include "engine/tree/Action.h"

#include "engine/tree/Node.h"

// ---- Actions with a duration

bool IntervalAction::initWithDuration(float seconds) {
    duration = seconds > 0 ? seconds : 0;
    return true;
}

void IntervalAction::startWithTarget(Node* node) {
    Action::startWithTarget(node);
    elapsed = 0;
}

float IntervalAction::advance(float seconds) {
    elapsed += seconds;
    // With a duration of 0 this fails at once, so nothing divides by zero and update() gets only
    // 1.
    if (elapsed < duration) {
        update(float(elapsed / duration));
        return running;
    }
    // With a duration of 0.5, 0.4 elapsed and a step of 0.3, 0.2 is left for whatever comes next.
    const float left = float(elapsed - duration);
    update(1);
    return left;
}

// ---- Running actions

Actions& Actions::In() {
    static Actions& actions = *new Actions;  // outlives every node
    return actions;
}

void Actions::run(Action& action, Node& node) {
    if (action.node == &node) return;
    // stop() empties the entry in `all`, which may hold the last reference.
    const RefPtr<Action> kept = &action;
    stop(action);
    action.node = &node;
    action.isNew = true;
    action.index = all.size();
    all.push_back(kept);
    action.older = node.newestAction;
    if (action.older) action.older->newer = &action;
    node.newestAction = &action;
    action.onRun(node);
}

void Actions::moveToEnd(Action& action) {
    if (!action.node || action.index + 1 == all.size()) return;
    all.push_back(std::exchange(all[action.index], nullptr));
    action.index = all.size() - 1;
    ++gaps;
}

void Actions::stop(Action& action) {
    if (!action.node) return;
    (action.newer ? action.newer->older : action.node->newestAction) = action.older;
    if (action.older) action.older->newer = action.newer;
    action.node = nullptr;
    action.older = action.newer = nullptr;
    const RefPtr<Action> kept = std::exchange(all[action.index], nullptr);
    ++gaps;
    // Without a target the first step never came, so there is no start to match.
    if (action.getTarget()) action.stop();
}

void Actions::stopAll(const Node& node) {
    while (node.newestAction) stop(*node.newestAction);
}

Action* Actions::find(const Node& node, int tag) const {
    Action* found = nullptr;
    for (Action* action = node.newestAction; action; action = action->older) {
        if (action->getTag() == tag) found = action;
    }
    return found;
}

void Actions::tick(float seconds) {
    // Actions started from here on get their first step in the next tick.
    const size_t count = all.size();
    for (size_t i = 0; i < count; ++i) {
        const RefPtr<Action> action = all[i];
        if (!action || !action->node->isActive()) continue;
        // A callback may remove the node from the tree; this keeps it alive until the step is
        // over.
        const RefPtr<Node> node = action->node;
        const bool first = std::exchange(action->isNew, false);
        if (first) action->startWithTarget(node);
        if (all[i] != action) continue;
        const bool ended = action->advance(first ? 0 : seconds) != Action::running;
        // If a callback has stopped the action or run it again, this entry is empty, and the new
        // run mustn't be ended here.
        if (ended && all[i] == action) stop(*action);
    }
    if (gaps) removeGaps();
}

void Actions::removeGaps() {
    size_t index = 0;
    for (RefPtr<Action>& action : all) {
        if (!action) continue;
        action->index = index;
        if (&all[index] != &action) all[index] = std::move(action);
        ++index;
    }
    all.resize(index);
    gaps = 0;
}
