/*
 * Hands each life cycle call on to the stencil, which is stored without being added as a child,
 * and draws the children inside a clip made from it.
 */
#include "engine/tree/ClippingNode.h"

#include "engine/draw/Canvas.h"

bool ClippingNode::init(Node* newStencil) {
    stencil = newStencil;
    // Fails without a stencil, so the other methods use it unchecked.
    return stencil && Node::init();
}

void ClippingNode::onEnter() {
    Node::onEnter();
    stencil->onEnter();
}

void ClippingNode::onEnterTransitionDidFinish() {
    Node::onEnterTransitionDidFinish();
    stencil->onEnterTransitionDidFinish();
}

void ClippingNode::onExitTransitionDidStart() {
    Node::onExitTransitionDidStart();
    stencil->onExitTransitionDidStart();
}

void ClippingNode::onExit() {
    Node::onExit();
    stencil->onExit();
}

void ClippingNode::cleanup() {
    Node::cleanup();
    stencil->cleanup();
}

void ClippingNode::visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) {
    if (!isVisible()) return;
    canvas.setGlobalZ(getGlobalZOrder());
    canvas.beginStencil(inverted, threshold);
    // Alpha 1 keeps the parents' fading from changing which pixels pass the threshold.
    stencil->visit(canvas, parentToWorld * getTransform(), 1);
    canvas.endStencil();
    Node::visit(canvas, parentToWorld, parentAlpha);
    canvas.popClip();
}
