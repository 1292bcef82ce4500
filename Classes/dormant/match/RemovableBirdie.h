#pragma once

#include "simulation/avatar/BirdieNode.h"

// A shuttle that can be removed from its court, with its trails and shadow.
class RemovableBirdie : public BirdieNode {
public:
    static RefPtr<RemovableBirdie> create(Node* parent) { return make<RemovableBirdie>(parent); }
    // Removes trails and shadow from the parent.
    void removeAll() {
        for (const RefPtr<Node>& part : std::initializer_list<RefPtr<Node>>{streak, fireTrail, racketTrail, shadow}) {
            if (part) part->removeFromParent();
        }
    }
};
