/*
 * Runs controllers along with a Box2D world: in each step they add their forces first, so that the
 * world's own step can use them.
 */
#include "simulation/physics/PhysicsWorld.h"

b2Controller* PhysicsWorld::CreateController(const b2ControllerDef& definition) {
    return controllers.emplace_back(definition.Create()).get();
}

// Controllers hold plain pointers, so the body must leave them before Box2D frees it. The method
// of b2World isn't virtual: a call through a b2World skips this.
void PhysicsWorld::DestroyBody(b2Body* body) {
    for (const auto& controller : controllers) controller->RemoveBody(body);
    b2World::DestroyBody(body);
}

void PhysicsWorld::Step(float timeStep, int velocityIterations, int positionIterations) {
    for (const auto& controller : controllers) controller->Step(timeStep);
    b2World::Step(timeStep, velocityIterations, positionIterations);
}

void PhysicsWorld::DrawControllers(b2Draw& draw) const {
    for (const auto& controller : controllers) controller->Draw(draw);
}
