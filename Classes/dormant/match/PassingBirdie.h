#pragma once

#include "simulation/avatar/BirdieNode.h"

// A shuttle that leaves before its court does.
class PassingBirdie : public BirdieNode {
public:
    static RefPtr<PassingBirdie> create(Node* parent) { return make<PassingBirdie>(parent); }
    // Takes the trails and the shadow out of the parent.
    void removeAll() {
        for (const RefPtr<Node>& part : std::initializer_list<RefPtr<Node>>{streak, fireTrail, racketTrail, shadow}) {
            if (part) part->removeFromParent();
        }
    }
};
