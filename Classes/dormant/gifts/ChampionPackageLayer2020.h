#pragma once

#include "ui/base/BaseLayer.h"

// Shows the champion pack: racket, shirt and shoes with some coins. It has no button to buy it.
class ChampionPackageLayer2020 : public BaseLayer {
public:
    static RefPtr<ChampionPackageLayer2020> create() { return make<ChampionPackageLayer2020>(); }
    bool init() override;

    // Whether the player has at least one piece of each.
    static bool isPlayerGotAllEquipPartsOfChampionSkins();
};
