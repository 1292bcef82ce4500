/*
 * Masks a node's drawing with the shapes of a second node, the stencil, which sits in a member of
 * its own, so the life cycle calls are passed on to it by hand.
 */
#include "engine/draw/ClippingNode.h"

#include "engine/draw/Canvas.h"

bool ClippingNode::init(Node* newStencil) {
    setStencil(newStencil);
    return Node::init();
}

void ClippingNode::setStencil(Node* node) {
    // While this node is running, the old stencil exits before it is replaced and the new one
    // enters after that. Otherwise onEnter() makes up for it later.
    if (stencil && isRunning()) stencil->onExit();
    stencil = node;
    if (stencil && isRunning()) stencil->onEnter();
}

void ClippingNode::onEnter() {
    Node::onEnter();
    if (stencil) stencil->onEnter();
}

void ClippingNode::onEnterTransitionDidFinish() {
    Node::onEnterTransitionDidFinish();
    if (stencil) stencil->onEnterTransitionDidFinish();
}

void ClippingNode::onExitTransitionDidStart() {
    Node::onExitTransitionDidStart();
    if (stencil) stencil->onExitTransitionDidStart();
}

void ClippingNode::onExit() {
    Node::onExit();
    if (stencil) stencil->onExit();
}

void ClippingNode::cleanup() {
    Node::cleanup();
    if (stencil) stencil->cleanup();
}

void ClippingNode::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    if (!stencil || !isVisible()) return Node::visit(canvas, parentToWorld, parentAlpha);
    canvas.setLevel(getGlobalZOrder());
    canvas.beginStencil(inverted, threshold);
    // Drawn in this node's coordinates but with alpha 1, so that fading the parents doesn't push
    // the mask's pixels below the threshold.
    stencil->visit(canvas, parentToWorld * getTransform(), 1);
    canvas.endStencil();
    Node::visit(canvas, parentToWorld, parentAlpha);
    canvas.popClip();
}
