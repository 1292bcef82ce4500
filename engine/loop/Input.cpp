#include "engine/loop/Input.h"

#include <algorithm>

#include "engine/loop/Director.h"
#include "engine/scene/Layer.h"

namespace {

struct Receiver {
    Node* node;
    float level;
};

// The visible nodes with listeners, in the order in which they are drawn.
void collect(Node& node, const Vec2* at, int belowZ, bool top, std::vector<Receiver>& found) {
    if (!node.isVisible() || (at && !node.reaches(*at))) return;
    const auto& children = node.getChildren();
    auto child = children.begin();
    const auto visit = [&] {
        if (!top || !at || (*child)->getLocalZOrder() >= belowZ) collect(**child, at, belowZ, false, found);
    };
    for (; child != children.end() && (*child)->getLocalZOrder() < 0; ++child) visit();
    if (!node.getListeners().empty()) found.push_back({&node, node.getGlobalZOrder()});
    for (; child != children.end(); ++child) visit();
}

bool isBelow(const Node* node, const Node* ancestor) {
    while (node && node != ancestor) node = node->getParent();
    return node;
}

}  // namespace

Input& Input::In() {
    static Input& input = *new Input;
    return input;
}

void Input::touch(int id, TouchPhase phase, Vec2 at) { events.push_back({id, phase, at, KeyNone, false}); }

void Input::key(int code, bool pressed) { events.push_back({0, TouchPhase::Began, {}, code, pressed}); }

void Input::handle() {
    const std::vector<Event> now = std::exchange(events, {});
    for (const Event& event : now) {
        if (Director::In().isInTransition()) continue;  // the buttons of a leaving screen have no guard of their own
        if (event.key != KeyNone) {
            pressed(event.key, event.pressed);
        } else if (event.phase == TouchPhase::Began) {
            began(event.id, event.at);
        } else {
            goOn(event.id, event.phase, event.at);
        }
    }
}

std::vector<Input::Claim> Input::receivers(const Vec2* at) const {
    Scene* scene = Director::In().getRunningScene();
    if (!scene) return {};
    int belowZ = INT32_MIN;
    for (const Barrier& barrier : barriers) {
        if (barrier.owner) belowZ = std::max(belowZ, barrier.belowZ);
    }
    std::vector<Receiver> nodes;
    collect(*scene, at, belowZ, true, nodes);
    std::stable_sort(nodes.begin(), nodes.end(), [](const auto& a, const auto& b) { return a.level < b.level; });

    std::vector<Claim> result;
    for (auto node = nodes.rbegin(); node != nodes.rend(); ++node) {
        for (const RefPtr<Listener>& listener : node->node->getListeners()) result.push_back({node->node, listener});
    }
    return result;
}

Input::Finger* Input::finger(int id) {
    for (const auto& finger : fingers) {
        if (finger->touch.getID() == id) return finger.get();
    }
    return nullptr;
}

void Input::began(int id, Vec2 at) {
    if (finger(id)) return;
    Finger& finger = *fingers.emplace_back(std::make_unique<Finger>(Finger{Touch(id, at), {}}));
    WeakPtr<Node> swallowedBy;
    bool swallowed = false;
    for (const Claim& claim : receivers(&at)) {
        if (!claim.node || !claim.node->isRunning()) continue;
        if (swallowed && !(claim.listener->followsChildren && isBelow(swallowedBy, claim.node))) continue;
        if (claim.listener->onTouches) {
            finger.claims.push_back(claim);
            tell(claim, finger.touch, TouchPhase::Began);
        } else if (claim.listener->onTouchBegan) {
            const RefPtr<Node> kept = claim.node.get();
            const auto function = claim.listener->onTouchBegan;
            if (!function(finger.touch)) continue;
            finger.claims.push_back(claim);
            if (!claim.listener->swallowTouches || swallowed) continue;
            swallowed = true;
            swallowedBy = claim.node;
        }
    }
}

void Input::goOn(int id, TouchPhase phase, Vec2 at) {
    Finger* finger = this->finger(id);
    if (!finger) return;
    finger->touch.previous = std::exchange(finger->touch.location, at);
    const std::vector<Claim> claims = finger->claims;
    for (const Claim& claim : claims) {
        const auto still = std::any_of(finger->claims.begin(), finger->claims.end(),
                                       [&](const Claim& c) { return c.listener == claim.listener; });
        if (still) tell(claim, finger->touch, phase);
    }
    if (phase == TouchPhase::Moved) return;
    std::erase_if(fingers, [=](const auto& f) { return f.get() == finger; });
}

void Input::tell(const Claim& claim, Touch& touch, TouchPhase phase) {
    const RefPtr<Node> node = claim.node.get();
    if (!node) return;
    if (claim.listener->onTouches) {
        const auto function = claim.listener->onTouches;
        return function({&touch}, phase);
    }
    const auto function = phase == TouchPhase::Moved   ? claim.listener->onTouchMoved
                          : phase == TouchPhase::Ended ? claim.listener->onTouchEnded
                                                       : claim.listener->onTouchCancelled;
    if (function) function(touch);
}

void Input::takeOver(Touch& touch, Listener& listener) {
    Finger* finger = this->finger(touch.getID());
    if (!finger) return;
    const std::vector<Claim> claims = finger->claims;
    std::erase_if(finger->claims, [&](const Claim& claim) { return claim.listener != &listener; });
    for (const Claim& claim : claims) {
        if (claim.listener != &listener) tell(claim, touch, TouchPhase::Cancelled);
    }
}

void Input::cancelAll() {
    while (!fingers.empty()) {
        const Touch& touch = fingers.back()->touch;
        goOn(touch.getID(), TouchPhase::Cancelled, touch.getLocation());
    }
}

void Input::pressed(int code, bool down) {
    for (const Claim& claim : receivers(nullptr)) {
        const RefPtr<Node> node = claim.node.get();
        const auto function = down ? claim.listener->onKeyPressed : claim.listener->onKeyReleased;
        if (node && node->isRunning() && function) function(code);
    }
}

void Input::setBarrier(Node* owner, int belowZ) {
    removeBarrier(owner);
    barriers.push_back({owner, belowZ});
}

void Input::removeBarrier(Node* owner) {
    std::erase_if(barriers, [=](const Barrier& barrier) { return !barrier.owner || barrier.owner == owner; });
}

void Input::removeAllListeners() {
    const auto clear = [](auto& self, Node& node) -> void {
        for (const RefPtr<Listener>& listener : std::vector(node.getListeners())) {
            if (!listener->ofWidget) node.removeListener(listener);
        }
        for (const RefPtr<Node>& child : node.getChildren()) self(self, *child);
    };
    if (Scene* scene = Director::In().getRunningScene()) clear(clear, *scene);
}
