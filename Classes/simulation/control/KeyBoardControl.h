#pragma once

#include <functional>

#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "simulation/control/PlayerTypes.h"
#include "ui/base/BaseLayer.h"

// Steers a player of a match from the keyboard, as soon as it is added to the scene.
class KeyBoardControl : public BaseLayer, public ControlBase {
public:
    static RefPtr<KeyBoardControl> create() { return make<KeyBoardControl>(); }
    bool init() override;

    // Gets what the keys tell the player to do.
    std::function<void(ActType, StandSide)> pushAct;
    // The first set lies around A, D and J, K, L, the other one around the arrows.
    void setPlayerSide(StandSide newSide, bool useSetA);

    void onKeyPressed(int key) override;
    void onKeyReleased(int key) override;

    struct Keys {
        int left, right, shortHit, longHit, smash;
    };

private:
    void send(ActType type) const {
        if (pushAct) pushAct(type, side);
    }

    const Keys* keys;
    StandSide side = LeftSide;
};
