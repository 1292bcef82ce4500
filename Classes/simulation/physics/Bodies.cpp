/*
 * Creates the Box2D bodies of the court and the shuttle from sizes and positions in pixels. Each
 * body carries the address of its owner, from which a contact listener can tell what was touched.
 * The shuttle consists of two bodies held together by a joint.
 */
#include "simulation/physics/Bodies.h"

namespace {

// kindOf reads this address back, so an owner must stay where it is as long as its body is in use.
uintptr_t toUserData(const Box2dBase& owner) { return reinterpret_cast<uintptr_t>(&owner); }

}  // namespace

Box2dBox::Box2dBox(kBodyType kind, Size size, Vec2 centre, b2World& world) : Box2dBase{kind} {
    b2BodyDef definition;
    definition.position = metres(centre);
    definition.userData.pointer = toUserData(*this);
    addFixture(*world.CreateBody(&definition), size);
}

void Box2dBox::addFixture(b2Body& body, Size size) {
    b2PolygonShape box;
    // SetAsBox takes half the width and height: a floor of 1800 pixels reaches 28.125 metres to
    // each side.
    box.SetAsBox(size.width / 2 / pixelsPerMetre, size.height / 2 / pixelsPerMetre);
    b2FixtureDef fixture;
    fixture.shape = &box;
    fixture.friction = 1;
    fixture.restitution = 0.2f;
    fixture.density = 10;
    body.CreateFixture(&fixture);
}

Box2dBirdie::Box2dBirdie(const PhysicsShape& shape, Vec2 position, float angle, b2World& world, float friction)
    : Box2dBase{kBodyType::Birdie} {
    b2BodyDef definition;
    definition.type = b2_dynamicBody;
    definition.position = metres(position);
    definition.userData.pointer = toUserData(*this);

    circleBody = world.CreateBody(&definition);
    b2CircleShape cork;
    cork.m_radius = 10 / pixelsPerMetre;
    b2FixtureDef fixture;
    fixture.shape = &cork;
    fixture.friction = friction;
    fixture.density = 2;
    fixture.filter.groupIndex = -1;
    circleBody->CreateFixture(&fixture);

    // Set after the cork is created, so only the outline is turned.
    definition.angle = angle;
    shapeBody = world.CreateBody(&definition);
    shape.addFixtures(*shapeBody);

    b2RevoluteJointDef joint;
    joint.Initialize(shapeBody, circleBody, circleBody->GetWorldCenter());
    world.CreateJoint(&joint);
}
