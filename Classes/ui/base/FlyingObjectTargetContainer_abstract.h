#pragma once

#include "engine/tree/Node.h"

namespace ui {
class Text;
}

// What a counter of the menu needs to receive flying icons: its own icon bounces as each one lands, and its number runs
// up to the true one. Mixed into a node.
class FlyingObjectTargetContainer_abstract {
public:
    virtual ~FlyingObjectTargetContainer_abstract() = default;

    Vec2 getTargetNodeWorldPos() const;
    // Shows the number as it was before `amount` came.
    void flyObject_prepareData(int amount);
    void flyObject_touchAnim();
    void flyObject_startRefreshUpdate();
    void flyObject_markShouldStopRefresh() { shouldStop = true; }
    // For the counter's update, as long as it is scheduled.
    void flyObject_updateRefreshText(float seconds);

protected:
    // Finds icon and text and remembers the icon's scale.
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
