/*
 * Queues touches, keys and text and delivers them when dispatchEvents() runs. A new touch becomes
 * a Finger whose claims are the listeners that accepted it; findReceivers() supplies the
 * candidates, and later phases go to the claims alone. Callbacks may change the tree, the
 * listeners or the claims, so loops run over copies and check again before a call. Barriers keep
 * touches from nodes behind them, and a text focus keeps keys from listeners.
 */
#include "engine/loop/Input.h"

#include <algorithm>

#include "engine/loop/Director.h"
#include "engine/loop/Layer.h"

namespace {

struct Receiver {
    Node* node;
    float globalZ;
};

// Collects the visible nodes with listeners, in drawing order. `at` is the place of a touch; null for keys.
template <class Test> void collect(Node& node, const Vec2* at, const Test& isBarred, std::vector<Receiver>& found) {
    // An invisible node, or one that refuses the point, leaves out its whole subtree.
    if (!node.isVisible() || (at && !node.acceptsTouchAt(*at))) return;
    const auto& children = node.getChildren();
    auto child = children.begin();
    const auto visit = [&] {
        if (!at || !isBarred(**child)) collect(**child, at, isBarred, found);
    };
    // Relies on children sorted by z order: with -1, 0 and 2, the node itself comes after the
    // first child and before the other two.
    for (; child != children.end() && (*child)->getLocalZOrder() < 0; ++child) visit();
    if (!node.getListeners().empty()) found.push_back({&node, node.getGlobalZOrder()});
    for (; child != children.end(); ++child) visit();
}

// Also true if both are the same node; a null node is below nothing.
bool isBelow(const Node* node, const Node* ancestor) {
    while (node && node != ancestor) node = node->getParent();
    return node;
}

}  // namespace

Input& Input::In() {
    static Input& input = *new Input;
    return input;
}

// ---- Events from the window

void Input::touch(int id, TouchPhase phase, Vec2 at) {
    events.push_back([=, this] { phase == TouchPhase::Began ? beginTouch(id, at) : continueTouch(id, phase, at); });
}

void Input::key(int code, bool down) {
    if (code != KeyNone) events.push_back([=, this] { dispatchKey(code, down); });
}

void Input::text(const std::string& text) {
    events.push_back([=, this] { dispatchText(text); });
}

void Input::dispatchEvents() {
    // Counted down before the events run, so a time set by one of their callbacks keeps its full
    // length until the next call.
    for (float* left : {&doubleClickSeconds, &ignoreSecondTapSeconds, &ignoreTapsSeconds})
        *left = std::max(*left - Director::stepSeconds, 0.0f);
    // A player who keeps tapping during a transition must not press an unseen button of the new scene.
    if (Director::In().isInTransition()) ignoreSecondTap(1);
    // The queue is emptied first: events that a callback adds wait for the next call instead of
    // growing the vector under the loop.
    for (const auto& event : std::exchange(events, {})) event();
}

// ---- Listeners, front to back

std::vector<Input::Claim> Input::findReceivers(const Vec2* at) const {
    Scene* scene = Director::In().getRunningScene();
    if (!scene) return {};
    // A barrier compares the z order of the scene's direct children, so asking once at that level
    // covers everything below them.
    const auto isBarredHere = [&](const Node& node) { return node.getParent() == scene && isBarred(node); };
    std::vector<Receiver> nodes;
    collect(*scene, at, isBarredHere, nodes);
    // Stable, so equal global z orders keep the drawing order: A(0), B(1), C(0) becomes A, C, B,
    // and the reversed walk below yields B, C, A.
    std::stable_sort(nodes.begin(), nodes.end(), [](const auto& a, const auto& b) { return a.globalZ < b.globalZ; });

    std::vector<Claim> result;
    for (auto node = nodes.rbegin(); node != nodes.rend(); ++node) {
        for (const RefPtr<Listener>& listener : node->node->getListeners()) result.push_back({node->node, listener});
    }
    return result;
}

// ---- Fingers

bool Input::isIgnored(Vec2 at) const {
    constexpr float fingerWidth = 50;
    // During a transition the player still sees the old scene, but would hit the new one.
    if (Director::In().isInTransition() || ignoreTapsSeconds > 0) return true;
    // While ignoreSecondTapSeconds runs, a touch 30 units from the last one is ignored 0.5 seconds
    // after it, but not at 60 units or after 0.8 seconds.
    return ignoreSecondTapSeconds > 0 && doubleClickSeconds > 0 && at.distance(lastTouch) < fingerWidth;
}

std::shared_ptr<Input::Finger> Input::find(int id) const {
    for (const auto& finger : fingers) {
        if (finger->touch.getID() == id) return finger;
    }
    return nullptr;
}

void Input::beginTouch(int id, Vec2 at) {
    continueTouch(id, TouchPhase::Cancelled, at);  // ends a touch that was released outside the window
    // Asked before lastTouch and its countdown are overwritten, or the touch would be compared
    // with itself. An ignored touch still updates both, so rapid tapping on one spot stays ignored
    // until ignoreSecondTapSeconds runs out.
    const bool ignored = isIgnored(at);
    lastTouch = at;
    doubleClickSeconds = 0.7f;  // a later tap is deliberate
    // Without a Finger, the later phases of this touch find nothing and are dropped too.
    if (ignored) return;
    ignoreSecondTapSeconds = 0;
    const auto finger = fingers.emplace_back(std::make_shared<Finger>(Finger{Touch(id, at), {}}));
    WeakPtr<Node> swallowedBy;
    bool swallowed = false, keepsTextFocus = false;
    for (const Claim& claim : findReceivers(&at)) {
        // An earlier callback may have called capture(); nobody else is asked then.
        if (finger->isCaptured) break;
        if (!claim.node || !claim.node->isRunning()) continue;
        // Once swallowed, the touch is offered only to listeners that follow their children, on
        // the swallowing node or its ancestors. What lies behind gets nothing.
        if (swallowed && !(claim.listener->followsChildren && isBelow(swallowedBy, claim.node))) continue;

        // Added before the call, because the callback may cancel this claim.
        finger->claims.push_back(claim);
        if (!dispatch(claim, finger->touch, TouchPhase::Began)) {
            std::erase_if(finger->claims, [&](const Claim& c) { return c.listener == claim.listener; });
            continue;
        }
        // Read after the callback, so a node that takes the focus in its own onTouchBegan keeps
        // it.
        keepsTextFocus |= textFocus && claim.node == textFocus;
        if (swallowed || !claim.listener->swallowTouches) continue;
        swallowed = true;
        swallowedBy = claim.node;
    }
    if (!keepsTextFocus) setTextFocus(nullptr, {});
}

void Input::continueTouch(int id, TouchPhase phase, Vec2 at) {
    const auto finger = find(id);
    if (!finger) return;
    // Off the list before any callback runs: cancelAll() relies on this to finish, and a nested
    // call can't end the touch twice. The local pointer keeps the finger alive.
    if (phase != TouchPhase::Moved) std::erase(fingers, finger);
    finger->touch.previous = std::exchange(finger->touch.location, at);
    // Nodes that have left the scene only get the cancellation.
    cancel(*finger, [](const Claim& claim) { return !claim.node || !claim.node->isRunning(); });
    for (const Claim& claim : std::vector(finger->claims)) {
        // An earlier callback in this loop may have captured the touch or set a barrier, and so
        // cancelled this claim.
        const bool isStillClaimed = std::any_of(finger->claims.begin(), finger->claims.end(),
                                                [&](const Claim& c) { return c.listener == claim.listener; });
        if (isStillClaimed) dispatch(claim, finger->touch, phase);
    }
}

bool Input::dispatch(const Claim& claim, Touch& touch, TouchPhase phase) {
    const RefPtr<Node> node = claim.node.get();
    if (!node) return false;
    const auto& registered = node->getListeners();
    // A listener taken off its node since the claim gets no further calls, not even the
    // cancellation.
    if (std::find(registered.begin(), registered.end(), claim.listener) == registered.end()) return false;

    // Copies are called, since a function may replace itself.
    const Listener& listener = *claim.listener;
    if (phase == TouchPhase::Began) {
        const auto function = listener.onTouchBegan;
        // Without onTouchBegan a listener can't claim a touch, so its other touch functions aren't
        // called.
        return function && function(touch);
    }
    const auto function = phase == TouchPhase::Moved   ? listener.onTouchMoved
                          : phase == TouchPhase::Ended ? listener.onTouchEnded
                                                       : listener.onTouchCancelled;
    if (function) function(touch);
    return true;
}

template <class Test> void Input::cancel(Finger& finger, Test test) {
    for (const Claim& claim : std::vector(finger.claims)) {
        if (!test(claim)) continue;
        // Erased before the callback, so that a nested cancel() no longer finds this claim.
        std::erase_if(finger.claims, [&](const Claim& c) { return c.listener == claim.listener; });
        dispatch(claim, finger.touch, TouchPhase::Cancelled);
    }
}

void Input::capture(Touch& touch, Listener& listener) {
    const auto finger = find(touch.getID());
    // The finger has left the list when onTouchEnded runs, so capturing there does nothing.
    if (!finger) return;
    finger->isCaptured = true;
    cancel(*finger, [&](const Claim& claim) { return claim.listener != &listener; });
}

void Input::cancelAll() {
    while (!fingers.empty()) {
        const Touch& touch = fingers.back()->touch;
        continueTouch(touch.getID(), TouchPhase::Cancelled, touch.getLocation());
    }
}

// ---- Keys and texts

void Input::dispatchKey(int code, bool down) {
    // Keys are dropped here, not kept for later, so a listener can't count on a release for each
    // press.
    if (Director::In().isInTransition()) return;
    if (textFocus) {
        // The release that ends the focus doesn't reach onBack.
        if (code == KeyBack && !down) setTextFocus(nullptr, {});
        return;
    }
    if (code == KeyBack) {
        if (!down && onBack) onBack();
        return;
    }
    // Keys aren't swallowed and ignore barriers: each collected listener gets them while its node
    // is running.
    for (const Claim& claim : findReceivers(nullptr)) {
        const RefPtr<Node> node = claim.node.get();
        const auto function = down ? claim.listener->onKeyPressed : claim.listener->onKeyReleased;
        if (node && node->isRunning() && function) function(code);
    }
}

void Input::dispatchText(const std::string& text) {
    const RefPtr<Node> kept = textFocus.get();
    // A copy, because the function may end or move the focus and thereby replace onText while it
    // runs.
    const TextFunction function = onText;
    if (kept) function(text);
}

void Input::setTextFocus(Node* owner, TextFunction function) {
    textFocus = owner;
    onText = std::move(function);
}

// ---- Barriers

void Input::setBarrier(Node* owner, int belowZ) {
    // Leaves one barrier per owner: a second call replaces the first.
    removeBarrier(owner);
    barriers.push_back({owner, belowZ});
    // Cancels touches that nodes behind the barrier have claimed.
    const auto isBehind = [this](const Claim& claim) { return claim.node && isBarred(*claim.node); };
    for (const auto& finger : std::vector(fingers)) cancel(*finger, isBehind);
}

void Input::removeBarrier(Node* owner) {
    std::erase_if(barriers, [=](const Barrier& barrier) { return !barrier.owner || barrier.owner == owner; });
}

bool Input::isBarred(const Node& node) const {
    const Node& part = Scene::topLevelNodeOf(node);
    bool barred = false;
    for (const Barrier& barrier : barriers) {
        if (!barrier.owner) continue;
        // An owner is exempt from every barrier, not just its own. With A's barrier below 10 and
        // B's below 20, A at z 5 stays reachable, while another part at z 15 is barred by B's.
        // Only a direct child of the scene can match here.
        if (barrier.owner == &part) return false;
        barred |= part.getLocalZOrder() < barrier.belowZ;
    }
    return barred;
}
