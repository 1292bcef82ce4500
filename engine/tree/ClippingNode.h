#pragma once

#include "engine/tree/Node.h"

// Masks its children with a stencil node: they show only where it draws something or, inverted, only where it doesn't.
// The stencil has the coordinates and the life cycle of a child.
class ClippingNode : public Node {
public:
    static RefPtr<ClippingNode> create(Node* stencil) { return make<ClippingNode>(stencil); }
    bool init(Node* newStencil);

    void setInverted(bool on) { inverted = on; }
    // Pixels of the stencil with an alpha up to this don't count; from 1 on, the whole area of its pictures does.
    void setAlphaThreshold(float share) { threshold = share; }

    void onEnter() override;
    void onEnterTransitionDidFinish() override;
    void onExitTransitionDidStart() override;
    void onExit() override;
    void cleanup() override;
    void visit(Canvas& canvas, const Transform& parentToWorld, float parentAlpha) override;

private:
    RefPtr<Node> stencil;
    bool inverted = false;
    float threshold = 1;
};
