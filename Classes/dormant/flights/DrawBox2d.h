#pragma once

#include <memory>
#include <string>

#include "engine/tree/DrawNode.h"
#include "engine/ui/Text.h"
#include "simulation/physics/PhysicsWorld.h"

struct Hit;

// Debug view of a physics world: draws its bodies, and statistics on demand. It never steps the world.
class DrawBox2d : public DrawNode, private b2Draw {
public:
    struct Settings {
        bool shapes = true, joints = true, boundingBoxes = false, centresOfMass = false, controllers = false;
        bool statistics = false, profile = false;
        bool warmStarting = true, continuous = true, subStepping = false;  // applied to the world
        // 0 Hz stops the profile. So does `paused`, from which `singleStep` exempts one frame.
        float hertz = 60;
        bool paused = false, singleStep = false;
    };
    Settings settings;

    static RefPtr<DrawBox2d> create(std::shared_ptr<PhysicsWorld> world) { return make<DrawBox2d>(std::move(world)); }
    using Node::init;
    bool init(std::shared_ptr<PhysicsWorld> newWorld);
    void draw(Canvas& canvas, const Transform& toWorld, float alpha) override;

private:
    void Step();
    void countStep();
    std::string describeWorld() const;
    std::string describeProfile() const;

    void DrawPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) override;
    void DrawSolidPolygon(const b2Vec2* corners, int32 count, const b2Color& colour) override;
    void DrawCircle(const b2Vec2& middle, float radius, const b2Color& colour) override;
    void DrawSolidCircle(const b2Vec2& middle, float radius, const b2Vec2& axis, const b2Color& colour) override;
    void DrawSegment(const b2Vec2& from, const b2Vec2& to, const b2Color& colour) override;
    void DrawTransform(const b2Transform& transform) override;
    void DrawPoint(const b2Vec2& at, float size, const b2Color& colour) override;

    std::shared_ptr<PhysicsWorld> world;
    RefPtr<ui::Text> texts;
    int steps = 0;
    b2Profile sum{}, longest{};
};

// Shows the court and its bodies after the flight of this hit.
RefPtr<DrawBox2d> getDrawDebugLayer(const Hit& hit, float netX);
