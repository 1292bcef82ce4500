#pragma once

#include "ui/base/BaseLayer.h"

// The contents of a chest in the shop. The chest can be bought here too, but always at full price.
class MenuShopChestDetail2021 : public BaseLayer {
public:
    static RefPtr<MenuShopChestDetail2021> create(int chest) { return make<MenuShopChestDetail2021>(chest); }
    using BaseLayer::init;
    bool init(int chest);
};
