#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"

class Action;
class Canvas;
class Listener;
class Touch;
namespace scene {
struct Node;
}

// A node of the scene graph. It owns its children. Its timers, actions and listeners pause while it is outside the
// running scene.
class Node : public Ref {
public:
    Node() = default;
    ~Node() override;
    static RefPtr<Node> create() { return make<Node>(); }

    // ---- Name, transform and appearance
    const std::string& getName() const { return name; }
    void setName(const std::string& newName) { name = newName; }
    int getTag() const { return tag; }
    void setTag(int newTag) { tag = newTag; }

    // Position of the anchor in the parent's coordinates.
    Vec2 getPosition() const { return position; }
    virtual void setPosition(Vec2 at);
    void setPositionX(float x) { setPosition({x, position.y}); }
    void setPositionY(float y) { setPosition({position.x, y}); }
    virtual Size getContentSize() const { return contentSize; }
    virtual void setContentSize(Size size);

    // In shares of the node's size: (0, 0) is the lower left corner, (1, 1) the upper right one.
    Vec2 getAnchorPoint() const { return anchor; }
    void setAnchorPoint(Vec2 share);
    // The position is then that of the lower left corner; the node still rotates and scales about its anchor.
    void ignoreAnchorPointForPosition(bool ignore);

    float getScale() const { return scale.x; }
    float getScaleX() const { return scale.x; }
    float getScaleY() const { return scale.y; }
    void setScale(float both) { setScale(both, both); }
    void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, scale.y); }
    void setScaleY(float y) { setScale(scale.x, y); }
    float getRotation() const { return rotation; }
    void setRotation(float degrees);
    Vec2 getSkew() const { return skew; }
    void setSkew(Vec2 degrees);

    bool isVisible() const { return visible; }
    virtual void setVisible(bool shown) { visible = shown; }
    // Whether it and all its ancestors are visible.
    bool isVisibleInTree() const { return visible && (!parent || parent->isVisibleInTree()); }
    // Opacity is multiplied into all descendants, colour isn't inherited.
    uint8_t getOpacity() const { return opacity; }
    virtual void setOpacity(uint8_t alpha) { opacity = alpha; }
    Color3B getColor() const { return color; }
    virtual void setColor(Color3B tint) { color = tint; }
    // For nodes that show a picture; others ignore it.
    virtual void setPicture(const std::string& /*name*/) {}

    // Draw order among siblings; those below 0 are drawn behind their parent.
    int getLocalZOrder() const { return localZ; }
    void setLocalZOrder(int z);
    // Draw order across the whole tree: in front of all nodes with a lower one. Children don't inherit it.
    float getGlobalZOrder() const { return globalZ; }
    virtual void setGlobalZOrder(float z) { globalZ = z; }

    // ---- Parent and children
    Node* getParent() const { return parent; }
    const std::vector<RefPtr<Node>>& getChildren() const { return children; }
    void addChild(Node* child) { addChild(child, child ? child->localZ : 0); }
    virtual void addChild(Node* child, int z);
    void addChild(Node* child, int z, int childTag);
    void addChild(Node* child, int z, const std::string& childName);
    Node* getChildByTag(int childTag) const;
    Node* getChildByName(const std::string& childName) const;
    // `cleanup` also ends the timers and actions of the whole subtree.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int childTag) { removeChild(getChildByTag(childTag)); }
    void removeChildByName(const std::string& childName) { removeChild(getChildByName(childName)); }
    virtual void removeAllChildren() { removeAllChildrenWithCleanup(true); }
    virtual void removeAllChildrenWithCleanup(bool cleanup);
    // Called when a child's content size has changed.
    virtual void onChildResized() {}
    // Does nothing without a parent.
    void removeFromParent() { removeFromParentAndCleanup(true); }
    void removeFromParentAndCleanup(bool cleanup);

    // ---- Life cycle, called by the engine in this order. Overrides call the base first.
    virtual void onEnter();
    virtual void onEnterTransitionDidFinish();
    virtual void onExitTransitionDidStart();
    virtual void onExit();
    virtual void cleanup();
    bool isRunning() const { return stage != Stage::Outside; }

    // ---- Timers and actions
    // Called every step after scheduleUpdate().
    virtual void update(float) {}
    void scheduleUpdate();
    void unscheduleUpdate();
    // Calls `tick` every `interval` seconds, 0 for every step. Replaces a timer with the same key.
    void schedule(std::function<void(float)> tick, const std::string& key, float interval = 0);
    void scheduleOnce(std::function<void(float)> tick, float delay, const std::string& key);
    // Calls `then` once, unless the node is destroyed or cleaned up before.
    void after(float seconds, std::function<void()> then);
    void unschedule(const std::string& key);
    void unscheduleAllCallbacks();
    bool isScheduled(const std::string& key) const;
    // Pauses the timers and actions of this node, not of its children.
    void pause() { paused = true; }
    void resume() { paused = false; }
    bool isActive() const { return isRunning() && !paused; }

    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int actionTag);
    void stopAllActions();
    Action* getActionByTag(int actionTag) const;

    // ---- Origin in a scene file
    struct Origin {
        // The file's entries for this node. The root of a nested file has its own first, then that of the outer file.
        std::vector<const scene::Node*> entries;
        Vec2 layoutPosition;  // position by its layout, to which the file's animations are relative
        Size size;            // as designed
    };
    Origin& getOrigin() { return origin; }

    // ---- Touches and keys: see Listener
    void addListener(Listener* listener);
    void removeListener(Listener* listener);
    const std::vector<RefPtr<Listener>>& getListeners() const { return listeners; }
    // Whether a touch at this point can reach the subtree: false outside of a node that clips its children.
    virtual bool acceptsTouchAt(Vec2 /*world*/) const { return true; }

    // ---- Geometry
    // From the node's coordinates to the parent's.
    const Transform& getTransform() const;
    Transform getWorldTransform() const;
    Vec2 convertToNodeSpace(Vec2 world) const { return getWorldTransform().inverse() * world; }
    Vec2 convertToWorldSpace(Vec2 local) const { return getWorldTransform() * local; }
    Vec2 convertTouchToNodeSpace(const Touch& touch) const;
    // The node's bounds in the parent's coordinates.
    Rect getBoundingBox() const;

    // ---- Drawing
    // Draws the subtree: children with a local z below 0, the node itself, the other children.
    virtual void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha);
    virtual void draw(Canvas&, const Transform& /*toWorld*/, float /*alpha*/) {}

    // Number of nodes alive, to find leaks.
    static int livingCount() { return living; }

protected:
    void markTransformDirty() { transformDirty = true; }

private:
    enum class Stage : uint8_t { Outside, Entered, Settled };
    struct Alive {
        Alive() { ++living; }
        ~Alive() { --living; }
    };

    friend class Actions;

    void detach(RefPtr<Node> child, bool cleanup);

    std::string name;
    int tag = -1;
    int localZ = 0;
    float globalZ = 0;
    Node* parent = nullptr;
    std::vector<RefPtr<Node>> children;  // by local z, equal ones in the order of adding
    std::vector<RefPtr<Listener>> listeners;
    Action* newestAction = nullptr;  // head of the linked list of this node's actions
    Origin origin;

    Vec2 position, anchor, scale{1, 1}, skew;
    float rotation = 0;
    Size contentSize;
    Color3B color;
    uint8_t opacity = 255;
    bool visible = true;
    bool ignoreAnchor = false;
    bool paused = false;
    bool hasTimers = false;  // true after its first timer or update; other nodes skip the scheduler
    Stage stage = Stage::Outside;
    mutable bool transformDirty = true;
    mutable Transform transform;
    [[no_unique_address]] Alive alive;

    static inline int living = 0;
};
