#pragma once

#include "engine/tree/Node.h"

class Timeline;

// What a closed pop-up leaves on the screen for a blink: only its looks, which close, and a shield against the second
// tap of a hasty finger. The pop-up itself is gone.
class Afterimage : public Node {
public:
    // Removes the layer and stands in its place. The timeline is that of its scene file, if it has one.
    static void replace(Node& layer, Timeline* timeline);

    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    void takeLooks(Node& layer);
    void fadeAway(Timeline* timeline);

    RefPtr<Node> looks;  // outside the tree: nothing in it hears, moves or calls any more
};
