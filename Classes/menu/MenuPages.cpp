#include "menu/MenuPages.h"

#include <algorithm>
#include <iterator>

#include "economy/equip/EquipLayer.h"
#include "menu/PlayerSpineNode.h"

namespace {

RefPtr<BaseLayer> makeEquipment(MainLayer5& menu) { return EquipLayer::create(menu.getFigure()->getPlayerAnimate()); }

constexpr MenuPage pages[] = {
    {.menu = MainLayer5::Equipment, .showsFigure = true, .isDarkened = true, .create = makeEquipment},
};

}  // namespace

const MenuPage* MenuPage::find(MainLayer5::EN_CURRENT_SHOWING_MENU menu) {
    const MenuPage* const page = std::ranges::find(pages, menu, &MenuPage::menu);
    return page == std::end(pages) ? nullptr : page;
}
