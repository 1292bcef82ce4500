#pragma once

#include "simulation/physics/PhysicsWorld.h"

// A world whose air can be let out again.
class OpenWorld : public PhysicsWorld {
public:
    using PhysicsWorld::PhysicsWorld;

    void DestroyController(b2Controller* controller) {
        std::erase_if(controllers, [controller](const auto& owned) { return owned.get() == controller; });
    }
    // It stays, but without bodies.
    void Clear(b2Controller& controller) {
        for (b2Body* body = GetBodyList(); body; body = body->GetNext()) controller.RemoveBody(body);
    }
};
