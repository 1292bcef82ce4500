#pragma once

#include "simulation/physics/b2Controller.h"

// A fluid below a straight surface. All lengths are metres.
struct b2Fluid {
    b2Vec2 surfaceNormal = {0, 1};  // points out of the fluid
    float surfaceOffset = 0;        // how far along the normal the surface lies
    float fluidDensity = 0;
    b2Vec2 fluidVelocity = {0, 0};
    float linearDrag = 0;
    float angularDrag = 0;
    bool useFixtureDensity = false;  // whether heavy fixtures pull the point of buoyancy towards them
    bool useWorldGravity = true;
    b2Vec2 gravity = {0, 0};
};

// Lifts and brakes each body by the area that it has in the fluid.
class b2BuoyancyController : public b2Controller, public b2Fluid {
public:
    explicit b2BuoyancyController(const b2Fluid& fluid) : b2Fluid(fluid) {}

    void Step(float timeStep) override;
    void Draw(b2Draw& draw) const override;

private:
    void push(b2Body& body) const;
};

class b2BuoyancyControllerDef : public b2ControllerDef, public b2Fluid {
public:
    std::unique_ptr<b2Controller> Create() const override { return std::make_unique<b2BuoyancyController>(*this); }
};

struct SubmergedArea {
    float area = 0;
    b2Vec2 centroid = {0, 0};  // in the world; only set when there is an area
};

// The part of a shape that lies below a surface. Edges and chains have no area.
SubmergedArea ComputeSubmergedArea(const b2Shape& shape, b2Vec2 normal, float offset, const b2Transform& transform);
