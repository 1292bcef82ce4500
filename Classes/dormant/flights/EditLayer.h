#pragma once

#include <vector>

#include "dormant/flights/Box2dSprite.h"
#include "engine/loop/Layer.h"
#include "engine/tree/DrawNode.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"

struct TriedShot {
    DisAndImpulse shot;
    Trace trace;
};
// From this column of the court, with ever stronger impulses: all that pass the net. A shot that touches it counts by
// its number instead of its distance.
std::vector<TriedShot> computeOneGrid(HitLineType line, int column, float netX, const PhysicsShape& shuttle);

// Makes an impulse grid by trying, and shows each flight. The one that the game plays with is aimed, by tools/grid.
class EditLayer : public Layer {
public:
    static RefPtr<EditLayer> create() { return make<EditLayer>(); }
    bool init() override;

    // A shuttle to play with, which flies before one's eyes.
    void createBirdie();
    void runOnce(Vec2 position, Vec2 impulse);

    AllData grid;

private:
    void createWorld();
    void computeNext();
    void drawFlight(const TriedShot& flight, size_t number);
    void update(float) override;

    const PhysicsShape shuttle = PhysicsShape::load("Riruvudur/Physics.plist", "shuttlecock2");
    const std::shared_ptr<PhysicsWorld> world = std::make_shared<PhysicsWorld>(b2Vec2{0, -50});
    b2Controller* air = nullptr;
    RefPtr<Birdie> birdie;
    RefPtr<DrawNode> traces;
    size_t turn = 0;  // of the ways to strike
    int column = 0;
};
