#pragma once

#include <vector>

#include "dormant/flights/Box2dSprite.h"
#include "engine/loop/Layer.h"
#include "engine/tree/DrawNode.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"

struct SimulatedShot {
    DisAndImpulse shot;
    Trace trace;
};
// Simulates shots from this column of the court with increasing impulses, and returns those that pass the net. A shot
// that touches the net has a running number instead of its distance.
std::vector<SimulatedShot> computeOneGrid(HitLineType line, int column, float netX, const PhysicsShape& shuttle);

// Generates an impulse grid by trial and error, and draws each flight. The game's own grid is made by tools/grid.
class EditLayer : public Layer {
public:
    static RefPtr<EditLayer> create() { return make<EditLayer>(); }
    bool init() override;

    // Adds a shuttle that is simulated in real time. runOnce() strikes it.
    void createBirdie();
    void runOnce(Vec2 position, Vec2 impulse);

    AllData grid;

private:
    void createWorld();
    void computeNext();
    void drawFlight(const SimulatedShot& flight, size_t number);
    void update(float) override;

    const PhysicsShape shuttle = PhysicsShape::load("Riruvudur/Physics.plist", "shuttlecock2");
    const std::shared_ptr<PhysicsWorld> world = std::make_shared<PhysicsWorld>(b2Vec2{0, -50});
    b2Controller* air = nullptr;
    RefPtr<Birdie> birdie;
    RefPtr<DrawNode> traces;
    size_t strokeIndex = 0;  // the current kind of stroke
    int column = 0;
};
