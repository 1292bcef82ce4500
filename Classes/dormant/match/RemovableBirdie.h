#pragma once

#include "simulation/avatar/BirdieNode.h"

// A shuttle whose trails and shadow can be removed from the court.
class RemovableBirdie : public BirdieNode {
public:
    static RefPtr<RemovableBirdie> create(Node* parent) { return make<RemovableBirdie>(parent); }
    // Keeps the shuttle itself.
    void removeAll() {
        for (const RefPtr<Node>& part : std::initializer_list<RefPtr<Node>>{streak, fireTrail, racketTrail, shadow}) {
            if (part) part->removeFromParent();
        }
    }
};
