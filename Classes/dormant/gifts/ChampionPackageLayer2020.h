#pragma once

#include "ui/base/BaseLayer.h"

// Offers the champion's racket, shirt and shoes with some coins.
class ChampionPackageLayer2020 : public BaseLayer {
public:
    static RefPtr<ChampionPackageLayer2020> create() { return make<ChampionPackageLayer2020>(); }
    bool init() override;

    // Whether the player has at least one piece of each.
    static bool isPlayerGotAllEquipPartsOfChampionSkins();
};
