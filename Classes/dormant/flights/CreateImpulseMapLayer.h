#pragma once

#include <vector>

#include "dormant/flights/ImpulseMap.h"
#include "engine/loop/Layer.h"
#include "simulation/physics/Box2dEngine.h"

class DrawNode;

// Generates the alternative impulse table (ImpulseMap.h): simulates and draws shots line by line, then appends all
// lines to "gameData.json" in the player's folder.
class CreateImpulseMapLayer : public Layer {
public:
    static constexpr int lines = 23;

    static RefPtr<CreateImpulseMapLayer> create() { return make<CreateImpulseMapLayer>(); }
    bool init() override;

private:
    void ComputerImpulse();
    ImpulseLine computeLine(int line);
    void saveData() const;

    const Box2dEngine engine{568};
    std::vector<ImpulseLine> map;
    RefPtr<DrawNode> traces;
};
