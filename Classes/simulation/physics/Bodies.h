#pragma once

#include "engine/base/Geometry.h"
#include "simulation/physics/PhysicsShape.h"

// The physics bodies of the court and the shuttle.

enum class kBodyType { Birdie = 1, Floor, Wall, Net };

// The owner of a Box2D body, kept in its user data.
struct Box2dBase {
    kBodyType kind{};
};
inline kBodyType kindOf(b2Fixture* fixture) {
    return reinterpret_cast<const Box2dBase*>(fixture->GetBody()->GetUserData().pointer)->kind;
}

inline b2Vec2 metres(Vec2 pixels) { return {pixels.x / pixelsPerMetre, pixels.y / pixelsPerMetre}; }
inline Vec2 pixels(b2Vec2 metres) { return Vec2{metres.x, metres.y} * pixelsPerMetre; }

// A static body of the court; size and centre in pixels.
struct Box2dBox : Box2dBase {
    Box2dBox(kBodyType kind, Size size, Vec2 centre, b2World& world);
    static void addFixture(b2Body& body, Size size);
};

// The shuttle: the body of its outline, which air drag acts on, joined to a round cork at its origin.
struct Box2dBirdie : Box2dBase {
    Box2dBirdie(const PhysicsShape& shape, Vec2 position, float angle, b2World& world, float friction = 1);

    b2Body* circleBody;
    b2Body* shapeBody;
};
