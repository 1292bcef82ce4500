/*
 * Fills the pop-up for one shop chest from its entry in shopChests and from the chest as it is in
 * the player's league.
 */
#include "economy/shop/MenuShopChestDetail2021.h"

#include "core/MultiLanguageUtils.h"
#include "economy/chests/ChestDetailsInfo.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/shop/ShopPurchases.h"
#include "economy/shop/ShopStock.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

// `index` is a position in shopChests, not a chest id, and has to be within that list.
bool MenuShopChestDetail2021::init(int index) {
    if (!BaseLayer::init()) return false;
    initRootNode("Shop2021/MenuShopChestDetail2021.csb", true);
    const ChestInfoModel chest = ResourceItemDataFactory::getChestModel(shopChests[index].chestId);
    find<Sprite>("ChestSprite")->setPicture(chest.getChestFileName());
    // chestLevel counts from 0, the label from 1.
    const std::string level = getStringWithId(text::level) + std::to_string(int(chest.chestLevel) + 1);
    CommonUtils::localizeText(find<ui::Text>("ChestLevelText"), level, 20);
    find<ui::Text>("coinsText")->setString(std::to_string(chest.coinNum));
    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(find<Node>("coinsText"), 2);
    ChestDetailsInfo::showPieces(*find<Node>("Panel_ChanceToGet"), chest);
    // The undiscounted price of the stock, to match what the button below charges.
    find<ui::Text>("needDiamonsText")->setString(std::to_string(shopChests[index].price));
    onTap("select", [index] { ShopPurchases::buyChestAtFullPrice(index); });
    return true;
}
