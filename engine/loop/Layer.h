#pragma once

#include "engine/tree/Node.h"
#include "engine/tree/Touch.h"

// A node as large as the window. It stands by its lower left corner and turns and scales about its middle.
class Layer : public Node {
public:
    static RefPtr<Layer> create() { return make<Layer>(); }
    bool init() override;

    // What the layer's own listeners call once it has asked for touches or keys; they do nothing by default.
    virtual bool onTouchBegan(Touch&) { return true; }
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    virtual void onTouchCancelled(Touch&) {}
    virtual void onKeyPressed(int /*key*/) {}
    virtual void onKeyReleased(int /*key*/) {}

protected:
    // A listener that passes single touches on to the four functions above.
    RefPtr<Listener> makeTouchListener(bool swallows);

    RefPtr<Listener> touchListener;
};

// The root of what is on the screen.
class Scene : public Layer {
public:
    static RefPtr<Scene> create() { return make<Scene>(); }
    // The child of the scene to which a node belongs: its z order says what the node lies over.
    static const Node& partWith(const Node& node);
};
