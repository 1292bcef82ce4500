/*
 * Implements scene graph nodes: cached local matrices, a child list sorted by local z, life cycle
 * hooks, and forwarding of timers and actions to their managers. Setters only mark the matrix
 * dirty, and getTransform() rebuilds it on demand. Removing a child ends in detach(), which runs
 * the exit hooks before unlinking it. Children enter together with their parent, or at once if it
 * is already running. Drawing descends through visit(), which passes the world matrix and alpha
 * down.
 */
#include "engine/tree/Node.h"

#include <algorithm>
#include <numbers>

#include "engine/draw/Canvas.h"
#include "engine/tree/Action.h"
#include "engine/tree/Scheduler.h"
#include "engine/tree/Touch.h"

Node::~Node() {
    // Unlinks all children before any is destroyed: a destructor may look at its siblings.
    for (const RefPtr<Node>& child : children) child->parent = nullptr;
    stopAllActions();
    if (hasTimers) {
        Scheduler::In().unscheduleAll(this);
        Scheduler::In().unscheduleUpdate(*this);
    }
}

// ---- Transform

void Node::setPosition(Vec2 at) {
    position = at;
    markTransformDirty();
}

void Node::setContentSize(Size size) {
    contentSize = size;
    markTransformDirty();
    if (parent) parent->onChildResized();
}

void Node::setAnchorPoint(Vec2 share) {
    anchor = share;
    markTransformDirty();
}

void Node::ignoreAnchorPointForPosition(bool ignore) {
    ignoreAnchor = ignore;
    markTransformDirty();
}

void Node::setScale(float x, float y) {
    scale = {x, y};
    markTransformDirty();
}

void Node::setRotation(float degrees) {
    rotation = degrees;
    markTransformDirty();
}

void Node::setSkew(Vec2 degrees) {
    skew = degrees;
    markTransformDirty();
}

// Rebuilds the cached matrix if it was marked dirty. A point (x, y) maps to (a * x + c * y + tx, b
// * x + d * y + ty). Code that changes a field used here has to call markTransformDirty(), or the
// old matrix stays in use.
const Transform& Node::getTransform() const {
    if (!transformDirty) return transform;
    transformDirty = false;

    constexpr float radians = std::numbers::pi_v<float> / 180;
    const Vec2 pivot{anchor.x * contentSize.width, anchor.y * contentSize.height};
    Transform& t = transform;
    if (rotation == 0 && skew == Vec2{}) {
        t = {scale.x, 0, 0, scale.y, 0, 0};
    } else {
        // Skews, then rotates. Skew x tilts the vertical edges clockwise, skew y the horizontal ones.
        const float sine = std::sin(rotation * radians), cosine = std::cos(rotation * radians);
        const float x = std::tan(skew.x * radians), y = std::tan(skew.y * radians);
        t = {(cosine - sine * y) * scale.x,
             -(sine + cosine * y) * scale.x,
             (sine + cosine * x) * scale.y,
             (cosine - sine * x) * scale.y,
             0,
             0};
    }
    const Vec2 pivotPosition = ignoreAnchor ? position + pivot : position;
    // Chooses the translation so that the pivot lands on pivotPosition. With size 100 x 50, anchor
    // (0.5, 0.5), scale 2 and position (200, 100), the pivot is (50, 25), tx is 200 - 100 = 100
    // and ty is 100 - 50 = 50.
    t.tx = pivotPosition.x - t.a * pivot.x - t.c * pivot.y;
    t.ty = pivotPosition.y - t.b * pivot.x - t.d * pivot.y;
    return t;
}

Transform Node::getWorldTransform() const {
    Transform t = getTransform();
    // Ancestors multiply from the left, since a point passes through the node's own matrix first.
    for (const Node* node = parent; node; node = node->parent) t = node->getTransform() * t;
    return t;
}

Vec2 Node::convertTouchToNodeSpace(const Touch& touch) const { return convertToNodeSpace(touch.getLocation()); }

Rect Node::getBoundingBox() const { return getTransform() * Rect{{}, contentSize}; }

// ---- Parent and children

void Node::addChild(Node* child, int z) {
    if (!child) return;
    // Holds the child while it changes parents: the old parent's list may have the last reference.
    // Without cleanup, its timers and actions survive the move.
    const RefPtr<Node> kept = child;
    child->removeFromParentAndCleanup(false);
    child->localZ = z;
    child->parent = this;
    const auto after = [](int z, const RefPtr<Node>& other) { return z < other->localZ; };
    children.insert(std::upper_bound(children.begin(), children.end(), z, after), kept);

    if (stage == Stage::Outside) return;
    child->onEnter();
    // onEnter() may have removed the child again. If this node has only entered, the child gets
    // this call later, together with its siblings.
    if (stage == Stage::Settled && child->parent == this) child->onEnterTransitionDidFinish();
}

void Node::addChild(Node* child, int z, int childTag) {
    if (child) child->setTag(childTag);
    addChild(child, z);
}

void Node::addChild(Node* child, int z, const std::string& childName) {
    if (child) child->setName(childName);
    addChild(child, z);
}

void Node::setLocalZOrder(int z) {
    localZ = z;
    if (!parent) return;
    // Stable, so the node keeps its place relative to siblings it now equals: raising A to 1 in
    // A0, B0, C1 gives B, A, C, whereas adding it anew would put it behind C.
    std::stable_sort(parent->children.begin(), parent->children.end(),
                     [](const RefPtr<Node>& a, const RefPtr<Node>& b) { return a->localZ < b->localZ; });
}

Node* Node::getChildByTag(int childTag) const {
    for (const RefPtr<Node>& child : children) {
        if (child->tag == childTag) return child;
    }
    return nullptr;
}

Node* Node::getChildByName(const std::string& childName) const {
    for (const RefPtr<Node>& child : children) {
        if (child->name == childName) return child;
    }
    return nullptr;
}

void Node::removeChild(Node* child, bool cleanup) {
    if (child && child->parent == this) detach(child, cleanup);
}

void Node::removeAllChildrenWithCleanup(bool cleanup) {
    // The copy keeps the loop valid while removeChild() and the hooks change the list.
    std::vector<RefPtr<Node>> leaving = children;
    for (; !leaving.empty(); leaving.pop_back()) removeChild(leaving.back(), cleanup);
}

void Node::removeFromParentAndCleanup(bool cleanup) {
    if (parent) parent->removeChild(this, cleanup);
}

// Takes the child by value, so it outlives its removal from the list. The hooks run while it is
// still linked and can reach its parent.
void Node::detach(RefPtr<Node> child, bool cleanup) {
    if (child->isRunning()) {
        child->onExitTransitionDidStart();
        child->onExit();
    }
    if (cleanup) child->cleanup();
    // The hooks above may have removed the child already.
    const auto place = std::find(children.rbegin(), children.rend(), child);
    // Returns before the parent is cleared, as a hook may have moved the child to another one.
    if (place == children.rend()) return;
    child->parent = nullptr;
    children.erase(std::next(place).base());
}

// ---- Life cycle. Hooks may add and remove nodes, so the loops iterate over copies of the children.

void Node::onEnter() {
    // Set before the loop, so that a child added by a hook enters at once in addChild(); the
    // loop's copy doesn't contain it.
    stage = Stage::Entered;
    for (const RefPtr<Node>& child : std::vector(children)) {
        if (child->parent == this && !child->isRunning()) child->onEnter();
    }
}

void Node::onEnterTransitionDidFinish() {
    stage = Stage::Settled;
    for (const RefPtr<Node>& child : std::vector(children)) {
        // The stage check skips a child that a hook removed and added again during the loop:
        // addChild() has already told it.
        if (child->parent == this && child->stage == Stage::Entered) child->onEnterTransitionDidFinish();
    }
}

void Node::onExitTransitionDidStart() {
    for (const RefPtr<Node>& child : std::vector(children)) {
        if (child->parent == this) child->onExitTransitionDidStart();
    }
}

void Node::onExit() {
    for (const RefPtr<Node>& child : std::vector(children)) {
        if (child->parent == this) child->onExit();
    }
    // Comes last, so the node still counts as running while its children exit.
    stage = Stage::Outside;
}

void Node::cleanup() {
    stopAllActions();
    unscheduleAllCallbacks();
    for (const RefPtr<Node>& child : std::vector(children)) child->cleanup();
}

// ---- Timers and actions

void Node::scheduleUpdate() {
    // Has to be set with any registration: the destructor relies on it to take the node's address
    // out of the scheduler.
    hasTimers = true;
    Scheduler::In().scheduleUpdate(*this);
}

void Node::unscheduleUpdate() { Scheduler::In().unscheduleUpdate(*this); }

void Node::schedule(std::function<void(float)> tick, const std::string& key, float interval) {
    hasTimers = true;
    Scheduler::In().scheduleNode(*this, std::move(tick), key, interval, Scheduler::forever);
}

void Node::scheduleOnce(std::function<void(float)> tick, float delay, const std::string& key) {
    hasTimers = true;
    // The delay serves as the interval, and with 0 repeats the scheduler ends the timer at its
    // first call.
    Scheduler::In().scheduleNode(*this, std::move(tick), key, delay, 0);
}

void Node::after(float seconds, std::function<void()> then) {
    static int delays = 0;  // for unique keys: no delay replaces another one
    scheduleOnce([then = std::move(then)](float) { then(); }, seconds, "after " + std::to_string(++delays));
}

void Node::unschedule(const std::string& key) { Scheduler::In().unschedule(this, key); }

void Node::unscheduleAllCallbacks() {
    if (!hasTimers) return;
    Scheduler::In().unscheduleUpdate(*this);
    Scheduler::In().unscheduleAll(this);
}

bool Node::isScheduled(const std::string& key) const { return Scheduler::In().isScheduled(this, key); }

Action* Node::runAction(Action* action) {
    if (!action) return nullptr;
    Actions::In().run(*action, *this);
    return action;
}

void Node::stopAction(Action* action) {
    if (action) Actions::In().stop(*action);
}

void Node::stopActionByTag(int actionTag) { stopAction(getActionByTag(actionTag)); }

void Node::stopAllActions() { Actions::In().stopAll(*this); }

Action* Node::getActionByTag(int actionTag) const { return Actions::In().find(*this, actionTag); }

// ---- Touches and keys

void Node::addListener(Listener* listener) {
    if (listener && std::find(listeners.begin(), listeners.end(), listener) == listeners.end())
        listeners.emplace_back(listener);
}

void Node::removeListener(Listener* listener) { std::erase(listeners, listener); }

// ---- Drawing

void Node::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    const float alpha = parentAlpha * float(opacity) / 255;
    if (!visible || alpha <= 0) return;
    const Transform toWorld = parentToWorld * getTransform();

    auto child = children.begin();
    // The list is sorted by z, so this loop stops at the first child that belongs in front, and
    // the second one continues there. Neither works on a copy: drawing mustn't add or remove
    // children.
    for (; child != children.end() && (*child)->localZ < 0; ++child) (*child)->visit(canvas, toWorld, alpha);
    // Set directly before drawing, since the children behind this node have just set their own.
    canvas.setGlobalZ(globalZ);
    draw(canvas, toWorld, alpha);
    for (; child != children.end(); ++child) (*child)->visit(canvas, toWorld, alpha);
}
