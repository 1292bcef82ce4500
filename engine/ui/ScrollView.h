#pragma once

#include "engine/ui/Glide.h"
#include "engine/ui/Layout.h"

namespace ui {

// A window onto content that is larger than itself and follows the finger. Children stand in the inner container, which
// is never smaller than the view; at first its upper left part shows.
class ScrollView : public Layout {
public:
    // What the event listener is told: the content has moved, by finger, by itself or by a command.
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
    // At once, no further than the ends, and without an event.
    void setInnerContainerPosition(Vec2 at);
    // With events, and in a while if wanted.
    void scrollTo(Vec2 innerPosition, float seconds = 0);
    // Along the direction: 0 at the start and when everything fits, 100 at the end, outside while it bounces.
    float getScrolledPercent();
    bool isScrolling() const { return x.isMoving() || y.isMoving(); }

    // Brings everything into its place; happens by itself before drawing, touches and commands.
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
    // Gives the children their places and answers the room that they need.
    virtual Size arrange() { return innerSize; }
    virtual void onRemoved(Node& /*child*/) {}
    // The children that can be seen, from back to front.
    virtual std::vector<RefPtr<Node>> getSeen() const;
    void onTouch(Touch& touch, TouchPhase phase) override;
    // A thumb that rests on the content doesn't hold it.
    bool takesNextFinger() const override { return !dragging; }

    RefPtr<Node> inner;
    Glide x, y;  // from the left and from the top

private:
    bool canDrag(const Glide& axis) const;
    void beginDrag(Touch& touch);
    void drag(Vec2 way);
    void go();
    void step(float seconds);
    void show(bool tell);
    void drawBar(Canvas& canvas, const Transform& toWorld, float alpha) const;

    Size innerSize;  // as asked for
    Direction direction = Vertical;
    bool changed = false, dragging = false, hasBar = true;
    double movedAt = -1000;
};

}  // namespace ui
