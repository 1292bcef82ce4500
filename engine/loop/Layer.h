#pragma once

#include "engine/tree/Node.h"
#include "engine/tree/Touch.h"

// A node as large as the window. Its position is its lower left corner, but it rotates and scales about its centre.
class Layer : public Node {
public:
    static RefPtr<Layer> create() { return make<Layer>(); }
    bool init() override;

    // Callbacks for touches and keys, used once a listener is registered. By default they claim the touch and do
    // nothing else.
    virtual bool onTouchBegan(Touch&) { return true; }
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    virtual void onTouchCancelled(Touch&) {}
    virtual void onKeyPressed(int /*key*/) {}
    virtual void onKeyReleased(int /*key*/) {}

protected:
    // Makes a listener that calls the four touch callbacks above.
    RefPtr<Listener> makeTouchListener(bool swallows);

    RefPtr<Listener> touchListener;
};

// The root of the node tree on the screen.
class Scene : public Layer {
public:
    static RefPtr<Scene> create() { return make<Scene>(); }
    // Returns the scene's direct child that contains the node: its z order decides what the node lies over.
    static const Node& topLevelNodeOf(const Node& node);
};
