#pragma once

#include "simulation/physics/b2Controller.h"

// A Box2D world with controllers: it owns them, steps them, and takes destroyed bodies out of them.
class PhysicsWorld : public b2World {
public:
    using b2World::b2World;

    b2Controller* CreateController(const b2ControllerDef& definition);
    void DestroyBody(b2Body* body);
    void Step(float timeStep, int velocityIterations, int positionIterations);
    void DrawControllers(b2Draw& draw) const;

protected:
    std::vector<std::unique_ptr<b2Controller>> controllers;
};
