#pragma once

#include "simulation/avatar/BirdieNode.h"

// A shuttle that can be removed from its court.
class PassingBirdie : public BirdieNode {
public:
    static RefPtr<PassingBirdie> create(Node* parent) { return make<PassingBirdie>(parent); }
    // Removes trails and shadow from the parent.
    void removeAll() {
        for (const RefPtr<Node>& part : std::initializer_list<RefPtr<Node>>{streak, fireTrail, racketTrail, shadow}) {
            if (part) part->removeFromParent();
        }
    }
};
