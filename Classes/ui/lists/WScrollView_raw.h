#pragma once

#include <array>
#include <vector>

#include "engine/loop/Layer.h"

class WScrollView_raw;

// Callbacks for scrolling and zooming.
class WScrollViewDelegate {
public:
    virtual void WScrollViewDelegate_scrollViewDidScroll(WScrollView_raw*) {}
    virtual void WScrollViewDelegate_scrollViewDidZoom(WScrollView_raw*) {}

protected:
    ~WScrollViewDelegate() = default;
};

// A scroll view with zoom: its container follows the finger, glides on, and springs back from beyond its ends. The
// position of the container's lower left corner is the content offset. Speeds are in points per step.
class WScrollView_raw : public Layer {
public:
    enum Direction { Horizontal = 0, Vertical = 1, Both = 2 };

    static RefPtr<WScrollView_raw> create() { return make<WScrollView_raw>(); }
    static RefPtr<WScrollView_raw> create(Size viewSize, Node* container = nullptr);

    bool bounceable = true;  // whether the content can be pulled past its ends
    bool clippingToBounds = true;

    void setDelegate(WScrollViewDelegate* newDelegate) { delegate = newDelegate; }
    Direction getDirection() const { return direction; }
    void setDirection(Direction newDirection) { direction = newDirection; }

    // ---- View and container
    Size getViewSize() const { return viewSize; }
    void setViewSize(Size size);
    // The size of the content, not of the view.
    Size getContentSize() const override;
    void setContentSize(Size size) override;
    Node* getContainer() const { return container; }
    void setContainer(Node* newContainer);
    // The visible part of the container, in its coordinates.
    Rect getVisibleArea() const;
    // In world coordinates.
    Rect getViewRect() const { return getWorldTransform() * Rect{{}, viewSize}; }

    // ---- Moving
    Vec2 getContentOffset() const { return container->getPosition(); }
    Vec2 minContainerOffset() const;
    Vec2 maxContainerOffset() const { return {}; }
    void setContentOffset(Vec2 offset, bool animated = false);
    // Animates towards this offset: each step covers this share of the remaining distance.
    void setContentOffsetInDuration(Vec2 offset, float rate);
    void stopAnimatedContentOffset();
    // Moves the content back to the nearest end if it is beyond one.
    void relocateContainer(bool animated);

    float getZoomScale() const { return container->getScale(); }
    void setZoomScale(float scale);
    void setZoomScale(float scale, bool animated) { setZoomScaleInDuration(scale, animated ? 0.2f : 0); }
    void setZoomScaleInDuration(float scale, float seconds);

    // ---- Touches
    bool isTouchEnabled() const { return touchListener; }
    void setTouchEnabled(bool on);
    // Whether a finger is dragging the content: its touch isn't a tap any more.
    bool isTouchMoved() const { return touchMoved; }
    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

    // Pause and resume timers and actions of the content.
    void pause(Ref* sender);
    void resume(Ref* sender);

    using Layer::addChild;
    void addChild(Node* child, int z) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildrenWithCleanup(bool cleanup) override;
    void setVisible(bool shown) override;
    void onExit() override;
    void cleanup() override;
    bool acceptsTouchAt(Vec2 world) const override { return !clippingToBounds || getViewRect().contains(world); }
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;

protected:
    bool init() override { return initWithViewSize({200, 200}, nullptr); }
    virtual bool initWithViewSize(Size size, Node* newContainer);

    size_t countFingers() const { return fingers.size(); }
    // Forgets all fingers, as when the view is hidden or removed.
    virtual void releaseTouches();

    float minScale = 1, maxScale = 1;

private:
    struct Finger {
        int id;
        Vec2 at;
    };

    bool scrollsX() const { return direction != Vertical; }
    bool scrollsY() const { return direction != Horizontal; }
    bool hasVisibleParents() const;
    void startGesture();
    void startMoving(Touch& touch);
    void drag(Touch& touch, Vec2 to);
    void measureSpeed();
    void deaccelerateScrolling();
    void performedAnimatedScroll();
    void notifyScrolled();

    WScrollViewDelegate* delegate = nullptr;
    Direction direction = Both;
    RefPtr<Node> container;
    Size viewSize;

    std::vector<Finger> fingers;  // in the view's coordinates, oldest first
    bool dragging = false;        // the newest finger scrolls; false while two fingers zoom
    bool touchMoved = false;
    Vec2 touchPoint;        // position of the finger, or the middle of two
    float touchLength = 0;  // initial distance of two fingers, in the container's scale

    std::array<Vec2, 4> recentOffsets;  // content offsets in the last steps of a drag
    Vec2 scrollDistance;                // movement per step of a glide
    Vec2 targetOffset;
    float approachRate = 0;
};
