#pragma once

#include <vector>

#include "engine/scene/Layer.h"
#include "kit/Model.h"
#include "simulation/physics/Box2dEngine.h"

class DrawNode;

// A shot of the second impulse table, which no match reads.
struct LineProperty {
    struct Impulse {
        float x = 0, y = 0;
        JSON_FIELDS(x, y)
    };
    struct Point {
        int x = 0, y = 0;
        JSON_FIELDS(x, y)
    };
    int dis = 0;  // from the racket
    Impulse impusle;
    Point net1, net2;  // where it rises above the line's height, and where it falls below it again
    JSON_FIELDS(dis, impusle, net1, net2)
};
using ImpulseLine = std::vector<LineProperty>;

// Tries shots line by line, shows them, and adds all lines to "gameData.json" in the player's folder.
class CreateImpulseMapLayer : public Layer {
public:
    static constexpr int lines = 23;

    static RefPtr<CreateImpulseMapLayer> create() { return make<CreateImpulseMapLayer>(); }
    bool init() override;

private:
    void ComputerImpulse();
    ImpulseLine computeLine(int line);
    void drawFlight(const Trace& trace, int number);
    void saveData() const;

    Box2dEngine engine{568};
    std::vector<ImpulseLine> map;
    RefPtr<DrawNode> traces;
};
