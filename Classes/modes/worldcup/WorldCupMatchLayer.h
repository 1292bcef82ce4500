#pragma once

#include "ui/base/BaseLayer.h"

// The screen before each world cup match: the round and both players.
class WorldCupMatchLayer : public BaseLayer {
public:
    static RefPtr<WorldCupMatchLayer> create() { return make<WorldCupMatchLayer>(); }
    bool init() override;
};
