#pragma once

#include "ui/base/BaseLayer.h"

// How far the player came in a country, and what he collects for it.
class WorldCupChooseRewardLayer : public BaseLayer {
public:
    static RefPtr<WorldCupChooseRewardLayer> create() { return make<WorldCupChooseRewardLayer>(); }
    bool init() override;
    void keyBackCallBack() override {}  // what has been won is collected first

private:
    void collect();
};
