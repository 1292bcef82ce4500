#pragma once

#include "engine/ui/KineticScroll.h"
#include "engine/ui/Layout.h"

namespace ui {

// A scrollable area. Its children are in the inner container, which is never smaller than the view; at first its upper
// left part is visible.
class ScrollView : public Layout {
public:
    // Sent when the content has moved by a drag, a glide or scrollTo().
    enum EventType { Moved = 9 };
    enum Direction { Vertical = 1, Horizontal = 2, Both = 3 };

    static RefPtr<ScrollView> create() { return make<ScrollView>(); }
    bool init() override;

    Direction getDirection() const { return direction; }
    void setDirection(Direction newDirection);
    // Whether the content can be pulled past its ends, and springs back.
    void setBounceEnabled(bool on);
    // A thin bar that shows while the content moves.
    void setScrollBarEnabled(bool on) { hasBar = on; }

    Node& getInnerContainer();
    Size getInnerContainerSize() { return getInnerContainer().getContentSize(); }
    void setInnerContainerSize(Size size);
    Vec2 getInnerContainerPosition() { return getInnerContainer().getPosition(); }
    // Scrolls at once, clamped to the ends, without an event.
    void setInnerContainerPosition(Vec2 at);
    // Scrolls with events, over this time if it isn't 0.
    void scrollTo(Vec2 innerPosition, float seconds = 0);
    // 0 at the start and when everything fits, 100 at the end; outside this range while it bounces.
    float getScrolledPercent();
    bool isScrolling() const { return x.isMoving() || y.isMoving(); }

    // Lays out the children if something has changed. Called automatically before drawing, touches and scrolling.
    void doLayout();

    void setContentSize(Size size) override;
    using Layout::addChild;
    void addChild(Node* child, int z) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildrenWithCleanup(bool cleanup) override;
    void cleanup() override;
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;

protected:
    class Inner;

    void requestLayout();
    // Positions the children and returns the size that they need.
    virtual Size layOutChildren() { return innerSize; }
    virtual void onChildRemoved(Node& /*child*/) {}
    // The children to draw, from back to front.
    virtual std::vector<RefPtr<Node>> getVisibleChildren() const;
    void onTouch(Touch& touch, TouchPhase phase) override;
    // A second finger can drag while the first one only rests on the content.
    bool allowsFingerChange() const override { return !isDragging; }

    RefPtr<Node> inner;
    KineticScroll x, y;  // scroll offsets from the left and from the top

private:
    bool canDrag(const KineticScroll& axis) const;
    void beginDrag(Touch& touch);
    void drag(Vec2 distance);
    void startMoving();
    void step(float seconds);
    void applyOffsets(bool sendsEvent);
    void drawBar(Canvas& canvas, const Transform& toWorld, float alpha) const;

    Size innerSize;  // set by setInnerContainerSize()
    Direction direction = Vertical;
    bool needsLayout = false, isDragging = false, hasBar = true;
    double movedAt = -1000;
};

}  // namespace ui
