#pragma once

#include "ui/base/BaseLayer.h"

// The result of a finished run in a country, with the reward to collect.
class WorldCupChooseRewardLayer : public BaseLayer {
public:
    static RefPtr<WorldCupChooseRewardLayer> create() { return make<WorldCupChooseRewardLayer>(); }
    bool init() override;
    void keyBackCallBack() override {}  // the reward must be collected first

private:
    void collect();
};
