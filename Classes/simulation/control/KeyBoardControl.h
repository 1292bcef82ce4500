#pragma once

#include <functional>

#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "ui/base/BaseLayer.h"

// Steers a player of a match from the keyboard, as soon as it is added to the scene.
class KeyBoardControl : public BaseLayer, public ControlBase {
public:
    static RefPtr<KeyBoardControl> create() { return make<KeyBoardControl>(); }
    bool init() override;

    // Gets what the keys tell the player to do.
    std::function<void(ActType)> pushAct;

    void onKeyPressed(int key) override;
    void onKeyReleased(int key) override;

private:
    void send(ActType type) const {
        if (pushAct) pushAct(type);
    }
};
