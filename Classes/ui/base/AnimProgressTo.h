#pragma once

#include <functional>

#include "engine/tree/Action.h"

// Animates a loading bar or progress timer from its current percentage to another, and reports each value on the way.
class AnimProgressTo : public IntervalAction {
public:
    static RefPtr<AnimProgressTo> create(float duration, float toPercent) {
        return make<AnimProgressTo>(duration, toPercent);
    }
    using IntervalAction::init;
    bool init(float duration, float toPercent);
    // clone() doesn't copy this callback.
    void addPercentEvent(std::function<void(float)> callback) { percentCallback = std::move(callback); }

    void startWithTarget(Node* node) override;
    void update(float share) override;
    RefPtr<Action> clone() const override { return create(getDuration(), to); }

protected:
    float from = 0, to = 0;

private:
    std::function<void(float)> percentCallback;
};

// The same from a given percentage.
class AnimProgressFromTo : public AnimProgressTo {
public:
    static RefPtr<AnimProgressFromTo> create(float duration, float fromPercent, float toPercent) {
        return make<AnimProgressFromTo>(duration, fromPercent, toPercent);
    }
    using AnimProgressTo::init;
    bool init(float duration, float fromPercent, float toPercent);

    void startWithTarget(Node* node) override { IntervalAction::startWithTarget(node); }
    RefPtr<Action> clone() const override { return create(getDuration(), from, to); }
    RefPtr<AnimProgressFromTo> reverse() const { return create(getDuration(), to, from); }
};
