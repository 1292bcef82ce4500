#pragma once

#include "ui/base/BaseLayer.h"

// Sells a level-up of the pass for diamonds.
class LevelsPassTip2021Layer : public BaseLayer {
public:
    static RefPtr<LevelsPassTip2021Layer> create() { return make<LevelsPassTip2021Layer>(); }
    bool init() override;
};
