/*
 * Lets a counter run up to its real value while icons land on it. flyObject_prepareData() must
 * come first, as it sets the start and the target. The first landing starts the steps, and they
 * end when `shouldStop` is set and the target is reached.
 */
#include "ui/base/FlyingObjectTargetContainer_abstract.h"

#include <algorithm>
#include <cmath>

#include "engine/tree/Actions.h"
#include "engine/ui/Text.h"

Vec2 FlyingObjectTargetContainer_abstract::getTargetNodeWorldPos() const {
    // The position is relative to the parent, so the parent converts it.
    return targetNode->getParent()->convertToWorldSpace(targetNode->getPosition());
}

void FlyingObjectTargetContainer_abstract::show(int number) { countText->setString(std::to_string(number)); }

void FlyingObjectTargetContainer_abstract::flyObject_prepareData(int amount) {
    shouldStop = false;
    target = float(getRealCurrentCount());
    shown = std::max(0.0f, target - float(amount));  // some of it may be spent already
    show(int(shown));
}

void FlyingObjectTargetContainer_abstract::flyObject_touchAnim() {
    // Ends a bounce that is still running when the next icon lands.
    targetNode->stopAllActions();
    targetNode->setScale(baseScale * 1.18f);
    targetNode->runAction(act::scaleTo(0.05f, baseScale));
}

void FlyingObjectTargetContainer_abstract::flyObject_startRefreshUpdate() {
    if (refreshing) return;
    refreshing = true;
    startScheduler();
}

void FlyingObjectTargetContainer_abstract::flyObject_updateRefreshText(float) {
    const float step = (target - shown) * 0.25f;
    // Each step closes a quarter of the gap: from 0 to 100 it shows 25, then 43. With less than 4
    // left it jumps to the target, which it would otherwise only approach.
    shown = std::fabs(step) < 1 ? target : shown + step;
    show(int(shown));
    if (shouldStop && shown >= target) flyObject_stopRefreshUpdate();
}

void FlyingObjectTargetContainer_abstract::flyObject_stopRefreshUpdate() {
    stopScheduler();
    refreshing = false;
    // The real count may have changed since flyObject_prepareData().
    show(getRealCurrentCount());
}
