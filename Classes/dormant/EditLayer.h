#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "simulation/grid/ImpulseDataUtils.h"
#include "simulation/physics/Flight.h"

class DrawNode;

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

    AllData grid;

private:
    void buildCourt();
    void computeNext();
    void drawFlight(const TriedShot& flight, size_t number);

    b2World world{{0, -50}};  // only to be looked at
    PhysicsShape shuttle;
    RefPtr<DrawNode> traces;
    int line = 0, column = 0;
};
