#pragma once

#include <vector>

#include "engine/base/Ref.h"

class Node;

// Something that happens to a node over time. It runs in the action phase of the steps, first in the next one.
// Whatever it calls may stop it, run it again or destroy its node.
class Action : public Ref {
public:
    int getTag() const { return tag; }
    void setTag(int newTag) { tag = newTag; }
    // Null before the first step and after the end.
    Node* getTarget() const { return target; }
    // On which it was run, until it ends; a part of another action has none.
    Node* getNode() const { return node; }

    // Called inside runAction(), before any time passes.
    virtual void onRun(Node& /*node*/) {}
    // The first step: reads the start values. A copy of a finished action may be started anew.
    virtual void startWithTarget(Node* node) { target = node; }
    // Moves on, by nothing in the first step; answers the time that was left over at its end, or `running`.
    virtual float advance(float seconds) = 0;
    static constexpr float running = -1;
    // Called once at the end of what has started, whether it came to its end or was stopped.
    virtual void stop() { target = nullptr; }

    // A copy for another node; null where there is no such thing.
    virtual RefPtr<Action> clone() const { return nullptr; }

private:
    friend class Actions;

    int tag = -1;
    Node* target = nullptr;  // alive while the action runs on it

    // What Actions knows of it.
    Node* node = nullptr;
    Action *older = nullptr, *newer = nullptr;  // the others of that node
    size_t place = 0;
    bool fresh = false;  // still without its first step
};

// An action with a duration: update() gets the share of it that has passed, 0 at the start and exactly 1 at the end.
class IntervalAction : public Action {
public:
    bool initWithDuration(float seconds);
    float getDuration() const { return duration; }

    void startWithTarget(Node* node) override;
    float advance(float seconds) override;
    virtual void update(float share) = 0;

private:
    float duration = 0;
    double elapsed = 0;
};

// Runs the actions of all nodes, in the order in which they were started.
class Actions {
public:
    static Actions& In();

    // An action that already runs on the node just goes on; one that runs on another node moves here.
    void run(Action& action, Node& node);
    // From now on after all others, so that of two that change the same thing this one wins.
    void putLast(Action& action);
    void stop(Action& action);
    void stopAll(const Node& node);
    // The oldest one with this tag.
    Action* find(const Node& node, int tag) const;
    void tick(float seconds);

private:
    void removeGaps();

    std::vector<RefPtr<Action>> all;  // null where one has ended or moved
    size_t gaps = 0;
};
