#pragma once

#include "ui/base/BaseLayer.h"

// Before each match of a country: the round, and who plays.
class WorldCupMatchLayer : public BaseLayer {
public:
    static RefPtr<WorldCupMatchLayer> create() { return make<WorldCupMatchLayer>(); }
    bool init() override;
};
