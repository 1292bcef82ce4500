#pragma once

#include "simulation/physics/PhysicsWorld.h"

// A physics world whose buoyancy controllers can be removed.
class EditablePhysicsWorld : public PhysicsWorld {
public:
    using PhysicsWorld::PhysicsWorld;

    void DestroyController(b2Controller* controller) {
        std::erase_if(controllers, [controller](const auto& owned) { return owned.get() == controller; });
    }
    // Removes all bodies from the controller, but keeps it.
    void Clear(b2Controller& controller) {
        for (b2Body* body = GetBodyList(); body; body = body->GetNext()) controller.RemoveBody(body);
    }
};
