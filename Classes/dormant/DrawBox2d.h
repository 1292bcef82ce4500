#pragma once

#include "engine/draw/DrawNode.h"
#include "engine/draw/Sprite.h"
#include "simulation/physics/PhysicsShape.h"

// Draws the shapes and joints of a physics world, which has to outlive it. It never steps the world.
class DrawBox2d : public DrawNode, private b2Draw {
public:
    static RefPtr<DrawBox2d> create(b2World* world) { return make<DrawBox2d>(world); }
    using Node::init;
    bool init(b2World* newWorld);
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;
    // What else is to be drawn: bounding boxes, pairs, centres of mass.
    using b2Draw::AppendFlags;

private:
    void DrawPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) override;
    void DrawSolidPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) override;
    void DrawCircle(const b2Vec2& middle, float radius, const b2Color& colour) override;
    void DrawSolidCircle(const b2Vec2& middle, float radius, const b2Vec2& axis, const b2Color& colour) override;
    void DrawSegment(const b2Vec2& from, const b2Vec2& to, const b2Color& colour) override;
    void DrawTransform(const b2Transform& place) override;
    void DrawPoint(const b2Vec2& at, float size, const b2Color& colour) override;

    b2World* world = nullptr;
};

// A picture and a body that belong together; without a picture, the body alone.
class Box2dSprite : public Sprite {
public:
    static RefPtr<Box2dSprite> create(const b2BodyDef& place, const std::string& picture, const PhysicsShape& shape,
                                      b2World* world) {
        return make<Box2dSprite>(place, picture, shape, world);
    }
    // A fixed piece of the court: size and middle in pixels.
    static RefPtr<Box2dSprite> createBox(Size size, Vec2 middle, b2World* world);

    using Sprite::init;
    bool init(const b2BodyDef& place, const std::string& picture, const PhysicsShape& shape, b2World* newWorld);

    b2Body* getBody() const { return body; }
    void setBox2dPosition(Vec2 at, float angle);
    static void setBox2dScale(float factor, b2Body& body);
    // Both at once. A sprite that goes by itself leaves its body in the world.
    void destroy();

private:
    b2World* world = nullptr;
    b2Body* body = nullptr;
};
