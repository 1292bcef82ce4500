/*
 * Sizes a layer to the window, routes a listener's touch functions to the layer's virtual methods,
 * and finds the part of a scene that holds a node.
 */
#include "engine/loop/Layer.h"

#include "engine/loop/Director.h"
#include "engine/tree/Touch.h"

bool Layer::init() {
    setContentSize(Director::In().getWinSize());
    setAnchorPoint({0.5f, 0.5f});
    ignoreAnchorPointForPosition(true);
    return Node::init();
}

RefPtr<Listener> Layer::makeTouchListener(bool swallows) {
    const RefPtr<Listener> listener = Listener::create();
    listener->swallowTouches = swallows;
    // The functions hold a bare `this`, so the listener must not be called after the layer is
    // destroyed.
    listener->onTouchBegan = [this](Touch& touch) { return onTouchBegan(touch); };
    listener->onTouchMoved = [this](Touch& touch) { onTouchMoved(touch); };
    listener->onTouchEnded = [this](Touch& touch) { onTouchEnded(touch); };
    listener->onTouchCancelled = [this](Touch& touch) { onTouchCancelled(touch); };
    return listener;
}

const Node& Scene::topLevelNodeOf(const Node& node) {
    // A root or its direct child returns itself.
    const Node* part = &node;
    while (part->getParent() && part->getParent()->getParent()) part = part->getParent();
    return *part;
}
