/*
 * Couples sprites to Box2D bodies: the body leads, and `update` copies its position and angle to
 * the sprite. An `init` provides the body and passes it to `follow`, which starts these updates;
 * for a plain Box2dSprite, the factories add the fixtures afterwards. Sprite and body have
 * separate lifetimes, so `destroy` is needed to end both. Birdie follows one of its two bodies,
 * and extends moving and destroying to the other.
 */
#include "dormant/flights/Box2dSprite.h"

#include <utility>

RefPtr<Box2dSprite> Box2dSprite::create(kBodyType kind, const b2BodyDef& definition, const std::string& picture,
                                        const b2FixtureDef& fixture, PhysicsWorld* world) {
    const RefPtr<Box2dSprite> sprite = make<Box2dSprite>(kind, definition, picture, world);
    // Box2D clones the shape, so the caller's definition and shape needn't outlive this call.
    sprite->body->CreateFixture(&fixture);
    return sprite;
}

RefPtr<Box2dSprite> Box2dSprite::create(kBodyType kind, const b2BodyDef& definition, const std::string& picture,
                                        const PhysicsShape& shape, PhysicsWorld* world) {
    const RefPtr<Box2dSprite> sprite = make<Box2dSprite>(kind, definition, picture, world);
    shape.addFixtures(*sprite->body);
    return sprite;
}

RefPtr<Box2dSprite> Box2dSprite::createBox(kBodyType kind, Size size, Vec2 middle, PhysicsWorld* world) {
    // A b2BodyDef describes a static body unless told otherwise, so the box stays where it is put.
    b2BodyDef definition;
    definition.position = metres(middle);
    const RefPtr<Box2dSprite> box = make<Box2dSprite>(kind, definition, "", world);
    Box2dBox::addFixture(*box->body, size);
    return box;
}

bool Box2dSprite::init(kBodyType newKind, b2BodyDef definition, const std::string& picture, PhysicsWorld* newWorld) {
    if (!Sprite::init()) return false;
    if (!picture.empty()) setPicture(picture);
    kind = newKind;
    world = newWorld;
    // The cast to Box2dBase comes first, because with two base classes this part may have another
    // address than the sprite. Code that reads the pointer back must cast it to Box2dBase*.
    definition.userData.pointer = reinterpret_cast<uintptr_t>(static_cast<Box2dBase*>(this));
    follow(world->CreateBody(&definition));
    return true;
}

void Box2dSprite::follow(b2Body* newBody) {
    body = newBody;
    // Places the sprite at once, instead of leaving it at its old position until the next update.
    update(0);
    scheduleUpdate();
}

void Box2dSprite::update(float) {
    setPosition(pixels(body->GetPosition()));
    // Converts radians to degrees and reverses the direction: b2_pi / 2 becomes -90.
    setRotation(-body->GetAngle() * 180 / b2_pi);
}

void Box2dSprite::setBox2dPosition(Vec2 at, float angle) {
    body->SetTransform(metres(at), angle);
    update(0);
}

void Box2dSprite::setBox2dScale(float factor, b2Body& body) {
    for (b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        if (fixture->GetType() == b2Shape::e_circle) {
            auto& circle = static_cast<b2CircleShape&>(*fixture->GetShape());
            circle.m_radius *= factor;
            // The offset is scaled along with the radius, so that a fixture away from the body's
            // origin keeps its relative place. Shapes other than circles and polygons stay
            // unchanged.
            circle.m_p *= factor;
        } else if (fixture->GetType() == b2Shape::e_polygon) {
            auto& polygon = static_cast<b2PolygonShape&>(*fixture->GetShape());
            for (int i = 0; i < polygon.m_count; ++i) polygon.m_vertices[i] *= factor;
            polygon.m_centroid *= factor;
        }
    }
}

void Box2dSprite::destroy() {
    unscheduleUpdate();
    // Clearing the pointer keeps a second call from destroying the body again.
    if (body) world->DestroyBody(std::exchange(body, nullptr));
    // Comes last, as the parent may hold the last reference to the sprite.
    removeFromParent();
}

// ---- The shuttle

bool Birdie::init(PhysicsWorld* newWorld) {
    // Bypasses Box2dSprite::init(), which would create a body of its own. Kind and world are
    // therefore set here.
    if (!Sprite::init("Riruvudur/Birdie.png")) return false;
    kind = kBodyType::Birdie;
    world = newWorld;
    const PhysicsShape shape = PhysicsShape::load("Riruvudur/Physics.plist", "shuttlecock2");
    bodies.emplace(shape, Vec2{300, 240}, 0, *world, 0.5f);
    follow(bodies->shapeBody);
    return true;
}

void Birdie::setBox2dPosition(Vec2 at, float angle) {
    Box2dSprite::setBox2dPosition(at, angle);
    bodies->circleBody->SetTransform(metres(at), 0);
    // SetTransform() keeps velocities, so both bodies have to be stopped separately. ClearForces()
    // then affects all bodies of the world, not just these two.
    for (b2Body* body : {bodies->shapeBody, bodies->circleBody}) {
        body->SetLinearVelocity({0, 0});
        body->SetAngularVelocity(0);
    }
    world->ClearForces();
}

void Birdie::destroy() {
    // Only the circle is destroyed here. The shape body is the one that the sprite follows, so the
    // base class destroys it.
    if (bodies) world->DestroyBody(bodies->circleBody);
    bodies.reset();
    Box2dSprite::destroy();
}

void Birdie::strike(Vec2 impulse) {
    // The impulse goes to the shape body, but acts at the centre of the circle. If that isn't the
    // shape's own centre of mass, the shuttle also starts to turn.
    getBody()->ApplyLinearImpulse({impulse.x, impulse.y}, bodies->circleBody->GetWorldCenter(), true);
}
