/*
 * Works out how much of each body lies below the surface and turns that into forces. Step passes
 * the awake bodies to applyForces, which gets the area and centroid of each fixture from
 * ComputeSubmergedArea and combines them. The sums give a push against gravity, a drag against the
 * movement and a torque against the spin.
 */
#include "simulation/physics/b2BuoyancyController.h"

#include <cmath>

namespace {

SubmergedArea submerged(const b2CircleShape& circle, b2Vec2 normal, float offset, const b2Transform& transform) {
    const b2Vec2 centre = b2Mul(transform, circle.m_p);
    const float radius = circle.m_radius;
    // Positive when the centre lies in the fluid. Between -radius and radius, the surface cuts the
    // circle.
    const float depth = offset - b2Dot(normal, centre);
    if (depth < -radius + b2_epsilon) return {};
    if (depth > radius) return {b2_pi * radius * radius, centre};

    const float halfChordSquared = radius * radius - depth * depth;
    const float angle = float(std::asin(double(depth / radius)));  // in double, as in Flight.cpp
    // At depth 0 this is half the circle, and the centroid lies about 0.42 radii below the centre.
    const float area = radius * radius * (angle + b2_pi / 2) + depth * std::sqrt(halfChordSquared);
    const float below = 2.0f / 3.0f * std::pow(halfChordSquared, 1.5f) / area;
    return {area, centre - below * normal};
}

// Cuts the polygon along the surface and adds up the triangles between its first corner in the fluid and the others.
SubmergedArea submerged(const b2PolygonShape& polygon, b2Vec2 normal, float offset, const b2Transform& transform) {
    // Moves the surface into the polygon's own coordinates, so that its corners can be used as
    // they are.
    const b2Vec2 localNormal = b2MulT(transform.q, normal);
    const float localOffset = offset - b2Dot(normal, transform.p);

    b2Vec2 corners[b2_maxPolygonVertices + 2];
    int count = 0;
    for (int i = 0; i < polygon.m_count; ++i) {
        const b2Vec2 from = polygon.m_vertices[i], to = polygon.m_vertices[(i + 1) % polygon.m_count];
        const float above = b2Dot(localNormal, from) - localOffset, aboveNext = b2Dot(localNormal, to) - localOffset;
        if (above < 0) corners[count++] = from;
        // One of the two heights is below 0 and the other isn't, so their difference can't be 0.
        // Heights of 1 and -3 put the cut a quarter of the way along the side.
        if ((above < 0) != (aboveNext < 0)) corners[count++] = from + above / (above - aboveNext) * (to - from);
    }

    float area = 0;
    b2Vec2 sum = {0, 0};
    for (int i = 2; i < count; ++i) {
        const b2Vec2 a = corners[0], b = corners[i - 1], c = corners[i];
        const float triangle = b2Cross(b - a, c - a) / 2;
        area += triangle;
        sum += triangle / 3 * (a + b + c);
    }
    if (area < b2_epsilon) return {};
    return {area, b2Mul(transform, 1 / area * sum)};
}

}  // namespace

SubmergedArea ComputeSubmergedArea(const b2Shape& shape, b2Vec2 normal, float offset, const b2Transform& transform) {
    switch (shape.GetType()) {
        case b2Shape::e_circle: return submerged(static_cast<const b2CircleShape&>(shape), normal, offset, transform);
        case b2Shape::e_polygon: return submerged(static_cast<const b2PolygonShape&>(shape), normal, offset, transform);
        default: return {};
    }
}

void b2BuoyancyController::Step(float) {
    for (auto body = bodies.rbegin(); body != bodies.rend(); ++body) {
        // The forces are applied with the wake flag set, so they would wake a sleeping body.
        if ((*body)->IsAwake()) applyForces(**body);
    }
}

void b2BuoyancyController::applyForces(b2Body& body) const {
    float area = 0, mass = 0;
    b2Vec2 areaCentre = {0, 0}, massCentre = {0, 0};
    for (const b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        const SubmergedArea part =
            ComputeSubmergedArea(*fixture->GetShape(), surfaceNormal, surfaceOffset, body.GetTransform());
        // With a density of 1 for all fixtures, massCentre is the same point as areaCentre.
        const float density = useFixtureDensity ? fixture->GetDensity() : 1;
        area += part.area;
        areaCentre += part.area * part.centroid;
        mass += part.area * density;
        massCentre += part.area * density * part.centroid;
    }
    if (area < b2_epsilon) return;
    areaCentre *= 1 / area;
    massCentre *= 1 / mass;

    const b2Vec2 down = useWorldGravity ? body.GetWorld()->GetGravity() : gravity;
    // Two square metres in a fluid of density 0.3, under a gravity of -50, are pushed up with a
    // force of 30.
    body.ApplyForce(-fluidDensity * area * down, massCentre, true);

    const b2Vec2 relativeVelocity = body.GetLinearVelocityFromWorldPoint(areaCentre) - fluidVelocity;
    body.ApplyForce(-linearDrag * area * relativeVelocity, areaCentre, true);
    // Box2D divides the torque by the inertia, so the spin slows at a rate of area * angularDrag /
    // mass, whatever the inertia.
    body.ApplyTorque(-body.GetInertia() / body.GetMass() * area * body.GetAngularVelocity() * angularDrag, true);
}

void b2BuoyancyController::Draw(b2Draw& draw) const {
    const b2Vec2 onSurface = surfaceOffset * surfaceNormal;
    // The normal (0, 1) gives (1024, 0), a line of 2048 metres along the surface.
    const b2Vec2 along = 1024 * b2Cross(surfaceNormal, 1.0f);
    draw.DrawSegment(onSurface - along, onSurface + along, b2Color(0, 0, 0.8f));
}
