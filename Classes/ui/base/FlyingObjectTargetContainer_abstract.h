#pragma once

#include "engine/tree/Node.h"

namespace ui {
class Text;
}

// Mixin for a menu counter that receives flying icons: its own icon bounces as each one lands, and its number counts up
// to the real value.
class FlyingObjectTargetContainer_abstract {
public:
    virtual ~FlyingObjectTargetContainer_abstract() = default;

    Vec2 getTargetNodeWorldPos() const;
    // Shows the number from before this amount was added.
    void flyObject_prepareData(int amount);
    void flyObject_touchAnim();
    void flyObject_startRefreshUpdate();
    void flyObject_markShouldStopRefresh() { shouldStop = true; }
    // Call it in every step from startScheduler() to stopScheduler().
    void flyObject_updateRefreshText(float seconds);

protected:
    // Sets `targetNode`, `countText` and `baseScale`.
    virtual void flyObject_init() = 0;
    virtual int getRealCurrentCount() = 0;
    virtual void startScheduler() = 0;
    virtual void stopScheduler() = 0;

    Node* targetNode = nullptr;
    ui::Text* countText = nullptr;
    float baseScale = 1;

private:
    void show(int number);
    void flyObject_stopRefreshUpdate();

    float shown = 0, target = 0;
    bool shouldStop = false, refreshing = false;
};
