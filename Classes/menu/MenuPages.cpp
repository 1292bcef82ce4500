/*
 * Holds one table row for each page that opens inside the menu: how the menu looks meanwhile, and
 * which function builds the page. The menu looks up a row by its enum value and calls the row's
 * function with itself, so a page can take its starting data from there.
 */
#include "menu/MenuPages.h"

#include <algorithm>
#include <iterator>

#include "economy/shop/MenuShop2021.h"
#include "menu/MenuProfile.h"
#include "menu/PlayerSpineNode.h"
#include "menu/equip/EquipLayer.h"
#include "menu/lobby/MenuGameMode6.h"
#include "modes/cup2022/Cup2022SkillLayer.h"
#include "social/NetRankLayer.h"
#include "social/SnsLayer.h"

namespace {

// Needs the menu's figure to be loaded already, as the page receives its animation.
RefPtr<BaseLayer> makeEquipment(MainLayer5& menu) { return EquipLayer::create(menu.getFigure()->getPlayerAnimate()); }
RefPtr<BaseLayer> makeProfile(MainLayer5&) { return MenuProfile::create(); }
// The tab is read when the page is built, so it has to be set in the menu before that.
RefPtr<BaseLayer> makeShop(MainLayer5& menu) { return MenuShop2021::create(menu.getShopTab()); }
RefPtr<BaseLayer> makeLobby(MainLayer5&) { return MenuGameMode6::create(); }
RefPtr<BaseLayer> makeSkills(MainLayer5&) { return Cup2022SkillLayer::create(); }
RefPtr<BaseLayer> makeFriends(MainLayer5&) { return SnsLayer::create(); }
RefPtr<BaseLayer> makeLeaderboards(MainLayer5&) { return NetRankLayer::create(); }

// The order of rows is free, because find compares the enum value: GameLobby has the value 6 but
// stands in the fourth row.
constexpr MenuPage pages[] = {
    {.menu = MainLayer5::Profile, .showsFigure = true, .isDarkened = false, .create = makeProfile},
    {.menu = MainLayer5::Shop, .showsFigure = false, .isDarkened = true, .create = makeShop},
    {.menu = MainLayer5::Equipment, .showsFigure = true, .isDarkened = true, .create = makeEquipment},
    {.menu = MainLayer5::GameLobby, .showsFigure = false, .isDarkened = false, .create = makeLobby},
    {.menu = MainLayer5::Friends, .showsFigure = false, .isDarkened = false, .create = makeFriends},
    {.menu = MainLayer5::Leaderboards, .showsFigure = false, .isDarkened = false, .create = makeLeaderboards},
    {.menu = MainLayer5::Skills, .showsFigure = true, .isDarkened = false, .create = makeSkills},
};

}  // namespace

const MenuPage* MenuPage::find(MainLayer5::EN_CURRENT_SHOWING_MENU menu) {
    // The result points into the constant table, so nobody has to free it. Main, Rooms and Cup2022
    // have no row and give null.
    const MenuPage* const page = std::ranges::find(pages, menu, &MenuPage::menu);
    return page == std::end(pages) ? nullptr : page;
}
