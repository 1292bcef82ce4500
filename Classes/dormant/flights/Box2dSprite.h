#pragma once

#include <optional>
#include <string>

#include "engine/tree/Sprite.h"
#include "simulation/physics/Bodies.h"
#include "simulation/physics/PhysicsWorld.h"

// A picture that goes where its body goes; without a picture, the body alone. The world has to outlive it.
class Box2dSprite : public Sprite, public Box2dBase {
public:
    static RefPtr<Box2dSprite> create(kBodyType kind, const b2BodyDef& place, const std::string& picture,
                                      const b2FixtureDef& fixture, PhysicsWorld* world);
    static RefPtr<Box2dSprite> create(kBodyType kind, const b2BodyDef& place, const std::string& picture,
                                      const PhysicsShape& shape, PhysicsWorld* world);
    // A fixed piece of the court: size and middle in pixels.
    static RefPtr<Box2dSprite> createBox(kBodyType kind, Size size, Vec2 middle, PhysicsWorld* world);
    using Sprite::init;
    bool init(kBodyType newKind, b2BodyDef place, const std::string& picture, PhysicsWorld* newWorld);

    b2Body* getBody() const { return body; }
    virtual void setBox2dPosition(Vec2 at, float angle);
    static void setBox2dScale(float factor, b2Body& body);
    // Both at once. A sprite that goes by itself leaves its body in the world.
    virtual void destroy();

protected:
    void follow(b2Body* newBody);
    void update(float) override;

    PhysicsWorld* world = nullptr;

private:
    b2Body* body = nullptr;
};

// A shuttle to play with in any world.
class Birdie : public Box2dSprite {
public:
    static RefPtr<Birdie> create(PhysicsWorld* world) { return make<Birdie>(world); }
    using Sprite::init;
    bool init(PhysicsWorld* newWorld);

    void setBox2dPosition(Vec2 at, float angle) override;
    void destroy() override;
    // In kg m/s, at the cork.
    void strike(Vec2 impulse);

private:
    std::optional<Box2dBirdie> bodies;
};
