#pragma once

#include <optional>
#include <string>

#include "engine/tree/Sprite.h"
#include "simulation/physics/Bodies.h"
#include "simulation/physics/PhysicsWorld.h"

// A sprite that follows a Box2D body; the picture may be empty. The world must outlive it.
class Box2dSprite : public Sprite, public Box2dBase {
public:
    static RefPtr<Box2dSprite> create(kBodyType kind, const b2BodyDef& definition, const std::string& picture,
                                      const b2FixtureDef& fixture, PhysicsWorld* world);
    static RefPtr<Box2dSprite> create(kBodyType kind, const b2BodyDef& definition, const std::string& picture,
                                      const PhysicsShape& shape, PhysicsWorld* world);
    // A static box of the court: size and centre in pixels.
    static RefPtr<Box2dSprite> createBox(kBodyType kind, Size size, Vec2 middle, PhysicsWorld* world);
    using Sprite::init;
    bool init(kBodyType newKind, b2BodyDef definition, const std::string& picture, PhysicsWorld* newWorld);

    b2Body* getBody() const { return body; }
    virtual void setBox2dPosition(Vec2 at, float angle);  // in pixels and radians
    static void setBox2dScale(float factor, b2Body& body);
    // Removes sprite and body. A sprite that is only released leaves its body in the world.
    virtual void destroy();

protected:
    void follow(b2Body* newBody);
    void update(float) override;

    PhysicsWorld* world = nullptr;

private:
    b2Body* body = nullptr;
};

// A sprite of the shuttle, with its bodies in any physics world.
class Birdie : public Box2dSprite {
public:
    static RefPtr<Birdie> create(PhysicsWorld* world) { return make<Birdie>(world); }
    using Sprite::init;
    bool init(PhysicsWorld* newWorld);

    // Also stops the shuttle.
    void setBox2dPosition(Vec2 at, float angle) override;
    void destroy() override;
    // Applies an impulse in kg m/s at the cork.
    void strike(Vec2 impulse);

private:
    std::optional<Box2dBirdie> bodies;
};
