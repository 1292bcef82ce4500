// The permanent sections of the shop: chests, energy drinks, diamonds and coins.

#include "NetSystem/NetModels/StoreKeys.h"
#include "core/MultiLanguageUtils.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/shop/MenuShopChestDetail2021.h"
#include "economy/shop/MenuShopData2022.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPurchases.h"
#include "economy/shop/ShopSections.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

using Shop = MenuShopData2022;

// The kind may carry a subfolder: "coin/icon_coin" with number 1 gives
// ".../pic/coin/icon_coin_1.png". The pictures are numbered from 1 and the packs from 0, so
// callers pass the index plus one.
void showPicture(Node* cell, const std::string& kind, int number) {
    BaseNode::find<Sprite>(cell, "icon")
        ->setPicture("Riruvudur/Shop2021/pic/" + kind + "_" + std::to_string(number) + ".png");
}

void setText(Node* cell, const char* text, const std::string& value) {
    BaseNode::find<ui::Text>(cell, text)->setString(value);
}

// ---- Chests

// "首购5折", or "50% off".
void showDiscount(Node* flag, int percent) {
    // The Chinese flag is put together from three labels, the others use a single one. Both sets
    // are switched each time, so exactly one of them is visible.
    const bool isChinese = MultiLanguageUtils::getCurrentLanguageType() == MyLanguageType::Chinese;
    for (const char* text : {"distxt1", "distxt2", "distxt3"}) BaseNode::find<Node>(flag, text)->setVisible(isChinese);
    BaseNode::find<Node>(flag, "TextOther")->setVisible(!isChinese);
    // The percent is the share that is still to be paid. Chinese states that share in tenths and
    // the others state the saving, so 30 becomes "3" here and "70% off" below. The division drops
    // the rest, so only multiples of ten are shown exactly.
    setText(flag, "distxt2", std::to_string(percent / 10));
    setText(flag, "TextOther", std::to_string(100 - percent) + "% off");
}

// Runs when the cell is filled and again after a confirmed purchase, so it sets both buttons each
// time. That is how a cell goes from its discounted button to the plain one without being built
// anew.
void showChestPrice(Node* cell, int index) {
    const ShopChest& chest = shopChests[index];
    const int percent = Shop::getChestDiscount(index);
    const bool hasDiscount = percent < 100;
    BaseNode::find<Node>(cell, "disflag")->setVisible(hasDiscount);
    BaseNode::find<Node>(cell, "disselect")->setVisible(hasDiscount);
    BaseNode::find<Node>(cell, "select")->setVisible(!hasDiscount);
    if (!hasDiscount) return;
    showDiscount(BaseNode::find<Node>(cell, "disflag"), percent);
    setText(cell, "IconButtonText0", std::to_string(chest.price));
    // The old price stays beside the new one: chest 207 costs 120, and at 40 percent this shows
    // 48.
    setText(BaseNode::find<Node>(cell, "disselect"), "IconButtonText", std::to_string(chest.getPrice(percent)));
}

void fillChest(Node* cell, int index) {
    ItemIcon2023Help::setIcon(shopChests[index].chestId, *BaseNode::find<Sprite>(cell, "icon"));
    // The full price is written once, because it doesn't depend on the discount. Afterwards
    // showChestPrice only shows or hides this button.
    showPrice(BaseNode::find<Node>(cell, "select"), shopChests[index].price);
    showChestPrice(cell, index);
    // One function serves both buttons, since buyChest works out the price that applies at the
    // tap. The confirmation can come after the shop has closed, so the refresh is tied to the life
    // of the cell.
    const auto buy = [=] { ShopPurchases::buyChest(index, ifAlive(cell, [=] { showChestPrice(cell, index); })); };
    BaseNode::onTap(cell, "select", buy, "buy");
    BaseNode::onTap(cell, "disselect", buy, "buy");
    BaseNode::onTap(cell, "btnInfo", [=] { openPopUp(MenuShopChestDetail2021::create(index)); });
}

// ---- Drinks

// Counts the cooldown down. The button returns when the shop is opened again.
void showVideoCooldown(Node* cell) {
    // The time is read from the stored timer at each tick and not counted here, so a late tick
    // doesn't make the display drift. At 0 the text is written a last time and no further tick is
    // ordered.
    const int left = Shop::checkTimer(key::drinkVideoWaitEnd);
    setText(cell, "timeText", CommonUtils::getLocalizedTimeStringWithTimeInSeconds_4(left));
    if (left > 0) cell->after(1, [=] { showVideoCooldown(cell); });
}

// Runs at filling and again after a rewarded video. By then watchForEnergy has recorded the new
// waiting time, so the second run finds the cooldown and starts the countdown.
void showVideoPack(Node* cell) {
    const bool isCoolingDown = Shop::checkTimer(key::drinkVideoWaitEnd) > 0;
    ShopPurchases::enableVideoButton(*BaseNode::find<ui::Button>(cell, "adBtn"), !isCoolingDown);
    BaseNode::find<Node>(cell, "timeNode")->setVisible(isCoolingDown);
    BaseNode::find<Node>(cell, "Dot")->setVisible(!isCoolingDown);
    isCoolingDown ? showVideoCooldown(cell) : playDotAnim(cell);
}

void fillDrinks(Node* cell, int index) {
    // A price of 0 marks the pack that is paid for with a video, which in drinkPacks is the first
    // one.
    const bool isForVideo = drinkPacks[index].price == 0;
    showPicture(cell, "big/icon_Energy", index + 1);
    showAmount(cell, drinkPacks[index].amount);
    showPrice(BaseNode::find<Node>(cell, "select"), drinkPacks[index].price);
    BaseNode::find<Node>(cell, "select")->setVisible(!isForVideo);
    BaseNode::find<Node>(cell, "adBtn")->setVisible(isForVideo);
    // No callback is passed: a pack for diamonds has neither a limit nor a discount, so its cell
    // looks the same after a purchase.
    const auto buy = [=] { ShopPurchases::buyEnergy(index); };
    // Packs for diamonds are finished here; the rest concerns the video button alone.
    if (!isForVideo) return BaseNode::onTap(cell, "select", buy, "buy");

    CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(BaseNode::find<Node>(cell, "adButtonText"), 2.5f);
    showVideoPack(cell);
    BaseNode::onTap(cell, "adBtn", [=] { ShopPurchases::watchForEnergy(ifAlive(cell, [=] { showVideoPack(cell); })); });
}

// ---- Coins

void fillCoins(Node* cell, int index) {
    // The buy button comes from a layout of its own and is put into the cell's panel here. Price
    // and tap are therefore looked up in the button and not in the cell.
    const RefPtr<Node> button = BaseNode::load("Shop2021/btns/ShopBtn2021Gem.csb");
    button->setPosition({63, 27});
    BaseNode::find<Node>(cell, "Panel")->addChild(button);
    showPicture(cell, "coin/icon_coin", index + 1);
    showAmount(cell, coinPacks[index].amount);
    showPrice(button, coinPacks[index].price);
    const auto buy = [=] { ShopPurchases::buyCoin(index); };
    BaseNode::onTap(button, "BuyBtn", buy, "buy");
}

}  // namespace

RefPtr<Node> createChestItem() {
    RefPtr<Node> section = BaseNode::load("Shop2021/item/ShopChestItem.csb");
    // The table decides how many cells are filled, so a new row in it also needs a cell in the
    // layout. The same holds for the other sections below.
    for (int i = 0; i < int(std::size(shopChests)); ++i) fillChest(getShopCell(*section, i), i);
    const RefPtr<Timeline> light = Timeline::load("VFX/VFX/VFX_Light_0.csb");
    light->playFrom(0, true);
    BaseNode::find<Node>(section, "FileNode_3")->runAction(light);
    return section;
}

RefPtr<Node> createEnduranceItem() {
    RefPtr<Node> section = BaseNode::load("Shop2021/item/ShopEnergyItem.csb");
    for (int i = 0; i < int(std::size(drinkPacks)); ++i) fillDrinks(getShopCell(*section, i), i);
    return section;
}

RefPtr<Node> createGemItem() {
    RefPtr<Node> section = BaseNode::load("Shop2021/item/ShopGemItem.csb");
    for (int i = 0; i < int(std::size(diamondPacks)); ++i) {
        Node* const cell = getShopCell(*section, i);
        showPicture(cell, "gem/icon_gem", i + 1);
        showAmount(cell, diamondPacks[i]);
    }
    return section;
}

RefPtr<Node> createCoinItem() {
    RefPtr<Node> section = BaseNode::load("Shop2021/item/ShopCoinItem.csb");
    for (int i = 0; i < int(std::size(coinPacks)); ++i) fillCoins(getShopCell(*section, i), i);
    return section;
}
