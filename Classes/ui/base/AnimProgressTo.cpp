/*
 * Moves the percentage of a LoadingBar or ProgressTimer towards a target value over a given time.
 */
#include "ui/base/AnimProgressTo.h"

#include "engine/tree/ProgressTimer.h"
#include "engine/ui/LoadingBar.h"

bool AnimProgressTo::init(float duration, float toPercent) {
    to = toPercent;
    return initWithDuration(duration);
}

bool AnimProgressFromTo::init(float duration, float fromPercent, float toPercent) {
    from = fromPercent;
    return AnimProgressTo::init(duration, toPercent);
}

void AnimProgressTo::startWithTarget(Node* node) {
    IntervalAction::startWithTarget(node);
    // Read when the action starts, not when it is created, so the movement goes on from the value
    // then shown.
    if (const auto* bar = dynamic_cast<ui::LoadingBar*>(node)) from = bar->getPercent();
    if (const auto* timer = dynamic_cast<ProgressTimer*>(node)) from = timer->getPercentage();
}

void AnimProgressTo::update(float share) {
    // From 20 to 80, a share of 0.25 gives 35.
    const float percent = from + (to - from) * share;
    if (auto* bar = dynamic_cast<ui::LoadingBar*>(getTarget())) bar->setPercent(percent);
    if (auto* timer = dynamic_cast<ProgressTimer*>(getTarget())) timer->setPercentage(percent);
    // Calls a copy, which stays valid even if the callback replaces percentCallback.
    if (const auto callback = percentCallback) callback(percent);
}
