#include "ui/base/AnimProgressTo.h"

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
    if (const auto* bar = dynamic_cast<ui::LoadingBar*>(node)) from = bar->getPercent();
}

void AnimProgressTo::update(float share) {
    auto* const bar = dynamic_cast<ui::LoadingBar*>(getTarget());
    if (!bar) return;
    const float percent = from + (to - from) * share;
    bar->setPercent(percent);
    if (const auto callback = percentCallback) callback(percent);
}
