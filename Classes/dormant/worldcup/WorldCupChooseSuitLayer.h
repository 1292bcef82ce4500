#pragma once

#include "dormant/worldcup/WorldCupSuitLayer.h"

// A screen to choose a suit. It shows those of the countries in the player's current section side by side.
class WorldCupChooseSuitLayer : public WorldCupSuitLayer {
public:
    static RefPtr<WorldCupChooseSuitLayer> create() { return make<WorldCupChooseSuitLayer>(); }
    bool init() override;

private:
    void refresh() override;
};
