#pragma once

#include <functional>

#include "simulation/control/ActType.h"
#include "simulation/control/ControlBase.h"
#include "ui/base/BaseLayer.h"

// Keyboard input for a player of a match, active while it is in the scene.
class KeyBoardControl : public BaseLayer, public ControlBase {
public:
    static RefPtr<KeyBoardControl> create() { return make<KeyBoardControl>(); }
    bool init() override;

    // Receives the actions for the keys.
    std::function<void(ActType)> pushAct;

    void onKeyPressed(int key) override;
    void onKeyReleased(int key) override;

private:
    void send(ActType type) const {
        if (pushAct) pushAct(type);
    }
};
