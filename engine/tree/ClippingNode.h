#pragma once

#include "engine/tree/Node.h"

// Shows its children only where its stencil, another node, has something to show; inverted, only where it has nothing.
// The stencil stands in this node's area and lives as a child does.
class ClippingNode : public Node {
public:
    static RefPtr<ClippingNode> create(Node* stencil) { return make<ClippingNode>(stencil); }
    bool init(Node* newStencil);

    void setInverted(bool on) { inverted = on; }
    // Where the stencil is no more opaque than this it does not count; from 1 on, the whole area of its pictures
    // counts.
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
