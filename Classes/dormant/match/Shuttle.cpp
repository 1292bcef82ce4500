/*
 * Detaches trails and shadow from their parent; only racketTrail may be null.
 */
#include "simulation/avatar/BirdieNode.h"

void BirdieNode::removeAll() {
    streak->removeFromParent();
    fireTrail->removeFromParent();
    if (racketTrail) racketTrail->removeFromParent();
    shadow->removeFromParent();
}
