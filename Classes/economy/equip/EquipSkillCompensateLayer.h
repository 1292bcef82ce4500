#pragma once

#include <functional>

#include "ui/base/BaseLayer.h"

// What the player was paid for the equipment of a former version.
class EquipSkillCompensateLayer : public BaseLayer {
public:
    // `done` runs when he has seen it.
    static RefPtr<EquipSkillCompensateLayer> create(int coins, int diamonds, std::function<void()> done) {
        return make<EquipSkillCompensateLayer>(coins, diamonds, std::move(done));
    }
    using BaseLayer::init;
    bool init(int coins, int diamonds, std::function<void()> done);
    void keyBackCallBack() override { find<ui::Widget>("BuyBtn")->click(); }
};
