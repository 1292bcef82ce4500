#pragma once

#include <box2d/box2d.h>

#include <memory>
#include <vector>

// Applies an external force, such as buoyancy or drag, to the bodies added to it, right before each step of their
// world.
class b2Controller {
public:
    virtual ~b2Controller() = default;

    virtual void Step(float timeStep) = 0;
    virtual void Draw(b2Draw&) const {}

    // A body may belong to several controllers, but only once to each.
    void AddBody(b2Body* body) { bodies.push_back(body); }
    void RemoveBody(b2Body* body) { std::erase(bodies, body); }

protected:
    std::vector<b2Body*> bodies;
};

// Settings from which PhysicsWorld::CreateController makes a controller.
class b2ControllerDef {
public:
    virtual ~b2ControllerDef() = default;
    virtual std::unique_ptr<b2Controller> Create() const = 0;
};
