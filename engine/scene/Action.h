#pragma once

#include <vector>

#include "engine/base/Ref.h"

class Node;

// Something that happens to a node over time. It runs in the action phase of the steps, first in the next one.
class Action : public Ref {
public:
    int getTag() const { return tag; }
    void setTag(int newTag) { tag = newTag; }
    Node* getTarget() const { return target; }

    // Reads the start values. A copy of a finished action may be started anew.
    virtual void startWithTarget(Node* node) { target = node; }
    virtual void stop() { target = nullptr; }
    // Moves on; answers the time that was left over at its end, or `running`.
    virtual float advance(float seconds) = 0;
    static constexpr float running = -1;

    // Copies for another node, forwards or backwards; null where there is no such thing.
    virtual RefPtr<Action> clone() const { return nullptr; }
    virtual RefPtr<Action> reverse() const { return nullptr; }

private:
    int tag = -1;
    Node* target = nullptr;  // alive while the action runs on it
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

// Runs the actions of all nodes.
class Actions {
public:
    static Actions& In();

    void run(Action& action, Node& node);
    void stop(const Action& action);
    void stopAll(const Node& node);
    Action* find(const Node& node, int tag) const;
    void tick(float seconds);

private:
    struct Running {
        RefPtr<Action> action;  // null once it has ended
        Node* node;
        bool fresh;
    };
    std::vector<Running> all;
};
