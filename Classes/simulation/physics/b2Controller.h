#pragma once

#include <box2d/box2d.h>

#include <memory>
#include <vector>

// A force of the surroundings, such as air or water, on the bodies that were added to it.
// It acts right before each step of its world.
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

// The settings of a controller that a world is to make.
class b2ControllerDef {
public:
    virtual ~b2ControllerDef() = default;
    virtual std::unique_ptr<b2Controller> Create() const = 0;
};
