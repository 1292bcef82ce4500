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
    bool useFixtureDensity = false;  // weights the centre of buoyancy by density
    bool useWorldGravity = true;
    b2Vec2 gravity = {0, 0};
};

// Applies buoyancy and drag to each body, in proportion to its area in the fluid.
class b2BuoyancyController : public b2Controller, public b2Fluid {
public:
    explicit b2BuoyancyController(const b2Fluid& fluid) : b2Fluid(fluid) {}

    void Step(float timeStep) override;
    void Draw(b2Draw& draw) const override;

private:
    void applyForces(b2Body& body) const;
};

class b2BuoyancyControllerDef : public b2ControllerDef, public b2Fluid {
public:
    std::unique_ptr<b2Controller> Create() const override { return std::make_unique<b2BuoyancyController>(*this); }
};

struct SubmergedArea {
    float area = 0;
    b2Vec2 centroid = {0, 0};  // in world coordinates; only set if the area isn't 0
};

// The part of a shape that lies below a surface. Edges and chains have no area.
SubmergedArea ComputeSubmergedArea(const b2Shape& shape, b2Vec2 normal, float offset, const b2Transform& transform);
