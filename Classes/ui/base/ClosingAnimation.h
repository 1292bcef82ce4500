#pragma once

#include "engine/tree/Node.h"

class Timeline;

// The closing animation of a pop-up that has already been removed. It only draws the pop-up's nodes, and swallows
// touches so that a double tap doesn't hit what lies behind.
class ClosingAnimation : public Node {
public:
    // Removes the layer and, if it was visible, plays its closing animation in its place. The timeline is that of its
    // scene file, or null.
    static void replace(Node& layer, Timeline* timeline);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    void takeChildren(Node& layer);
    void start(Timeline* timeline);

    RefPtr<Node> content;  // the pop-up's nodes, outside the tree: without touches, timers and callbacks
};
