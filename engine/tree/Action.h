#pragma once

#include <vector>

#include "engine/base/Ref.h"

class Node;

// Changes a node over time, once per step, from the next action phase on. Its callbacks may stop it, run it again or
// destroy its node.
class Action : public Ref {
public:
    int getTag() const { return tag; }
    void setTag(int newTag) { tag = newTag; }
    // Null before the first step and after the end.
    Node* getTarget() const { return target; }
    // The node that runs it, until it ends; null for a part of another action.
    Node* getNode() const { return node; }

    // Called inside runAction(), before any time passes.
    virtual void onRun(Node& /*node*/) {}
    // The first step: reads the start values. May be called again after the end.
    virtual void startWithTarget(Node* node) { target = node; }
    // Advances the time. Returns the time left over at the end, until then `running`.
    virtual float advance(float seconds) = 0;
    static constexpr float running = -1;
    // Called once for each start, when the action has finished or is stopped.
    virtual void stop() { target = nullptr; }

    // A copy for another node; null if the action can't be copied.
    virtual RefPtr<Action> clone() const { return nullptr; }

private:
    friend class Actions;

    int tag = -1;
    Node* target = nullptr;  // alive while the action runs on it

    // Bookkeeping of Actions.
    Node* node = nullptr;
    Action *older = nullptr, *newer = nullptr;  // linked list of the node's actions
    size_t index = 0;
    bool isNew = false;  // before its first step
};

// An action with a duration: update() gets the share of it that has passed, exactly 1 at the end.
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

    // An action that already runs on the node just continues; one that runs on another node moves here.
    void run(Action& action, Node& node);
    // Moves it behind all others: where two actions change the same property, the last one wins.
    void moveToEnd(Action& action);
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
