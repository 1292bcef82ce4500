#pragma once

#include "ui/base/BaseLayer.h"

// What a chest of the shop holds. It can be bought here too, again and again, but without the discount.
class MenuShopChestDetail2021 : public BaseLayer {
public:
    static RefPtr<MenuShopChestDetail2021> create(int chest) { return make<MenuShopChestDetail2021>(chest); }
    using BaseLayer::init;
    bool init(int chest);
};
