#pragma once

#include "ui/base/BaseLayer.h"

// Offers the present level of the pass for diamonds.
class LevelsPassTip2021Layer : public BaseLayer {
public:
    static RefPtr<LevelsPassTip2021Layer> create() { return make<LevelsPassTip2021Layer>(); }
    bool init() override;
};
