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

// One thing in the tree that the game shows. It owns its children and lives as long as somebody holds it;
// its timers, actions and listeners rest while it is outside the running scene.
class Node : public Ref {
public:
    Node() = default;
    ~Node() override;
    static RefPtr<Node> create() { return make<Node>(); }

    // ---- Name, place and looks
    const std::string& getName() const { return name; }
    void setName(const std::string& newName) { name = newName; }
    int getTag() const { return tag; }
    void setTag(int newTag) { tag = newTag; }

    // Where the anchor stands in the parent's area.
    Vec2 getPosition() const { return position; }
    virtual void setPosition(Vec2 at);
    void setPositionX(float x) { setPosition({x, position.y}); }
    void setPositionY(float y) { setPosition({position.x, y}); }
    virtual Size getContentSize() const { return contentSize; }
    virtual void setContentSize(Size size);

    // Shares of the own size: (0, 0) the lower left corner, (1, 1) the upper right one.
    Vec2 getAnchorPoint() const { return anchor; }
    void setAnchorPoint(Vec2 share);
    // The node then stands by its lower left corner, but still turns and scales about its anchor.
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
    // With all that it stands in.
    bool isSeen() const { return visible && (!parent || parent->isSeen()); }
    // Opacity multiplies into all descendants, colour stays the node's own.
    uint8_t getOpacity() const { return opacity; }
    virtual void setOpacity(uint8_t alpha) { opacity = alpha; }
    Color3B getColor() const { return color; }
    virtual void setColor(Color3B tint) { color = tint; }
    // By name, for whatever shows one; others ignore it.
    virtual void setPicture(const std::string& /*name*/) {}

    // Among siblings; those below 0 stand behind their parent's own picture.
    int getLocalZOrder() const { return localZ; }
    void setLocalZOrder(int z);
    // Before all others with a lower one, wherever they stand in the tree. Children do not inherit it.
    float getGlobalZOrder() const { return globalZ; }
    virtual void setGlobalZOrder(float z) { globalZ = z; }

    // ---- Family
    Node* getParent() const { return parent; }
    const std::vector<RefPtr<Node>>& getChildren() const { return children; }
    void addChild(Node* child) { addChild(child, child ? child->localZ : 0); }
    virtual void addChild(Node* child, int z);
    void addChild(Node* child, int z, int childTag);
    void addChild(Node* child, int z, const std::string& childName);
    Node* getChildByTag(int childTag) const;
    Node* getChildByName(const std::string& childName) const;
    // With clean-up the timers and actions of the whole subtree end.
    virtual void removeChild(Node* child, bool cleanup = true);
    void removeChildByTag(int childTag) { removeChild(getChildByTag(childTag)); }
    void removeChildByName(const std::string& childName) { removeChild(getChildByName(childName)); }
    virtual void removeAllChildren() { removeAllChildrenWithCleanup(true); }
    virtual void removeAllChildrenWithCleanup(bool cleanup);
    // Called when a child has got another size.
    virtual void onChildResized() {}
    // Harmless without a parent.
    void removeFromParent() { removeFromParentAndCleanup(true); }
    void removeFromParentAndCleanup(bool cleanup);

    // ---- Life in the running scene, called by the engine in this order. Overrides call the base first.
    virtual void onEnter();
    virtual void onEnterTransitionDidFinish();
    virtual void onExitTransitionDidStart();
    virtual void onExit();
    virtual void cleanup();
    bool isRunning() const { return stage != Stage::Outside; }

    // ---- Time
    // Called every step after scheduleUpdate().
    virtual void update(float) {}
    void scheduleUpdate();
    void unscheduleUpdate();
    // Calls `tick` every `interval` seconds, 0 for every step; a key that is in use gets the new function.
    void schedule(std::function<void(float)> tick, const std::string& key, float interval = 0);
    void scheduleOnce(std::function<void(float)> tick, float delay, const std::string& key);
    // Once, some seconds from now, if the node is still there.
    void after(float seconds, std::function<void()> then);
    void unschedule(const std::string& key);
    void unscheduleAllCallbacks();
    bool isScheduled(const std::string& key) const;
    // Timers and actions of this node alone rest, and go on from the same point.
    void pause() { paused = true; }
    void resume() { paused = false; }
    bool isActive() const { return isRunning() && !paused; }

    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int actionTag);
    void stopAllActions();
    Action* getActionByTag(int actionTag) const;

    // ---- What a node from a scene file remembers of it
    struct Origin {
        // How it was drawn; the root of a nested file has an entry in that file first, then one in the outer file.
        std::vector<const scene::Node*> entries;
        Vec2 home;  // where its layout has put it: the animations of the file move it about this place
        Size size;  // as drawn
    };
    Origin& getOrigin() { return origin; }

    // ---- Touches and keys: see Listener
    void addListener(Listener* listener);
    void removeListener(Listener* listener);
    const std::vector<RefPtr<Listener>>& getListeners() const { return listeners; }
    // Whether a touch at this place can reach the subtree: what clips its children keeps them from touches outside.
    virtual bool reaches(Vec2 /*world*/) const { return true; }

    // ---- Geometry
    // From the own area to the parent's.
    const Transform& getTransform() const;
    Transform getWorldTransform() const;
    Vec2 convertToNodeSpace(Vec2 world) const { return getWorldTransform().inverse() * world; }
    Vec2 convertToWorldSpace(Vec2 own) const { return getWorldTransform() * own; }
    Vec2 convertTouchToNodeSpace(const Touch& touch) const;
    // The own area in the parent's.
    Rect getBoundingBox() const;

    // ---- Drawing
    // Draws the subtree: children below 0, the node itself, the other children.
    virtual void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha);
    virtual void draw(Canvas&, const Transform& /*toWorld*/, float /*alpha*/) {}

    // How many nodes are alive, to find what a scene has left behind.
    static int livingCount() { return living; }

protected:
    // Marks the transform as out of date.
    void moved() { transformDirty = true; }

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
    Action* newestAction = nullptr;  // of those that run on this node
    Origin origin;

    Vec2 position, anchor, scale{1, 1}, skew;
    float rotation = 0;
    Size contentSize;
    Color3B color;
    uint8_t opacity = 255;
    bool visible = true;
    bool ignoreAnchor = false;
    bool paused = false;
    bool timed = false;  // has had timers: those without are spared the search
    Stage stage = Stage::Outside;
    mutable bool transformDirty = true;
    mutable Transform transform;
    [[no_unique_address]] Alive alive;

    static inline int living = 0;
};
