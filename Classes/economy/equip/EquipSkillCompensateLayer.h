#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// The pop-up that shows the compensation for old equipment.
class EquipSkillCompensateLayer : public BaseLayer {
public:
    // `done` runs when the player closes the pop-up.
    static RefPtr<EquipSkillCompensateLayer> create(int coins, int diamonds, std::function<void()> done) {
        return make<EquipSkillCompensateLayer>(coins, diamonds, std::move(done));
    }
    using BaseLayer::init;
    bool init(int coins, int diamonds, std::function<void()> done);
    void keyBackCallBack() override { find<ui::Widget>("BuyBtn")->click(); }
};
