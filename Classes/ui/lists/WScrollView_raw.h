#pragma once

#include <array>
#include <vector>

#include "engine/loop/Layer.h"

class WScrollView_raw;

// Hears how a scroll view moves its content.
class WScrollViewDelegate {
public:
    virtual void WScrollViewDelegate_scrollViewDidScroll(WScrollView_raw*) {}
    virtual void WScrollViewDelegate_scrollViewDidZoom(WScrollView_raw*) {}

protected:
    ~WScrollViewDelegate() = default;
};

// A window onto a larger container, which follows the finger, glides on, and springs back from beyond its ends. The
// container stands by its lower left corner; its position is the content offset. Speeds are points a step.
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

    // ---- What is seen of what
    Size getViewSize() const { return viewSize; }
    void setViewSize(Size size);
    // The size of the content, not of the view.
    Size getContentSize() const override;
    void setContentSize(Size size) override;
    Node* getContainer() const { return container; }
    void setContainer(Node* newContainer);
    // The part of the container that can be seen.
    Rect getSeenArea() const;
    // In the world.
    Rect getViewRect() const { return getWorldTransform() * Rect{{}, viewSize}; }

    // ---- Moving
    Vec2 getContentOffset() const { return container->getPosition(); }
    Vec2 minContainerOffset() const;
    Vec2 maxContainerOffset() const { return {}; }
    void setContentOffset(Vec2 offset, bool animated = false);
    // Goes this share of the way that is left in every step.
    void setContentOffsetInDuration(Vec2 offset, float rate);
    void stopAnimatedContentOffset();
    // Back to the nearest end, if the content has been moved beyond one.
    void relocateContainer(bool animated);

    float getZoomScale() const { return container->getScale(); }
    void setZoomScale(float scale);
    void setZoomScale(float scale, bool animated) { setZoomScaleInDuration(scale, animated ? 0.2f : 0); }
    void setZoomScaleInDuration(float scale, float seconds);

    // ---- Touches
    bool isTouchEnabled() const { return touchListener; }
    void setTouchEnabled(bool on);
    // Whether a finger is moving the content: its taps count no longer.
    bool isTouchMoved() const { return touchMoved; }
    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

    // Timers and actions of the content rest.
    void pause(Ref* sender);
    void resume(Ref* sender);

    using Layer::addChild;
    void addChild(Node* child, int z) override;
    void removeChild(Node* child, bool cleanup = true) override;
    void removeAllChildrenWithCleanup(bool cleanup) override;
    void setVisible(bool shown) override;
    void onExit() override;
    void cleanup() override;
    bool reaches(Vec2 world) const override { return !clippingToBounds || getViewRect().contains(world); }
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;

protected:
    bool init() override { return initWithViewSize({200, 200}, nullptr); }
    virtual bool initWithViewSize(Size size, Node* newContainer);

    size_t countFingers() const { return fingers.size(); }
    // All fingers at once, when the view goes away under them.
    virtual void letGo();

    float minScale = 1, maxScale = 1;

private:
    struct Finger {
        int id;
        Vec2 at;
    };

    bool scrollsX() const { return direction != Vertical; }
    bool scrollsY() const { return direction != Horizontal; }
    bool hasVisibleParents() const;
    void grip();
    void startMoving(Touch& touch);
    void drag(Touch& touch, Vec2 to);
    void measureSpeed();
    void deaccelerateScrolling();
    void performedAnimatedScroll();
    void tellScrolled();

    WScrollViewDelegate* delegate = nullptr;
    Direction direction = Both;
    RefPtr<Node> container;
    Size viewSize;

    std::vector<Finger> fingers;  // in the view's space, in the order of their coming
    bool dragging = false;        // by the last of them
    bool touchMoved = false;
    Vec2 touchPoint;        // of the finger, or the middle of two
    float touchLength = 0;  // between two fingers when the second one came, in the container's space

    std::array<Vec2, 4> trail;  // content offsets of the last steps under the finger
    Vec2 scrollDistance;        // the next step of a glide
    Vec2 targetOffset;
    float glideRate = 0;
};
