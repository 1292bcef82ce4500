#pragma once

#include "dormant/worldcup/WorldCupSuitLayer.h"

// The suits of the countries around the one that the player is in, side by side.
class WorldCupChooseSuitLayer : public WorldCupSuitLayer {
public:
    static RefPtr<WorldCupChooseSuitLayer> create() { return make<WorldCupChooseSuitLayer>(); }
    bool init() override;

private:
    void refresh() override;
};
