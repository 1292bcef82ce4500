// The offers of the day: two rows of cells, each with its price or a button for a video.

#include "NetSystem/NetModels/StoreKeys.h"
#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "economy/shop/MenuShopData2022.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPurchases.h"
#include "economy/shop/ShopSections.h"
#include "engine/loop/Events.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

using Factory = ResourceItemDataFactory;
using Shop = MenuShopData2022;

constexpr int columns = 4;
// Rows go downwards, hence the negative distance. Offer 5 is in column 1 of row 1, at x = 64 + 141
// = 205 and y = 297 - 196 = 101.
constexpr Vec2 firstCell = {64, 297}, cellDistance = {141, -196};
constexpr Vec2 buttonPosition = {63, 27};

void showProgress(Node* cell, const Equip_abstract& equip) {
    const int needed = equip.getUpgradePiece();
    // At the top level there is nothing left to collect, so the bar is shown as full there too.
    const bool isReady = equip.isMaxLevel() || equip.isPiecesEnoughToUpgrade();
    auto* const bar = BaseNode::find<ui::Layout>(cell, "ProgressPanel");
    bar->setBackgroundColor(isReady ? Color3B{255, 139, 2} : Color3B{138, 207, 58});
    // 3 of 10 pieces scale the bar to 0.3. The ready case is fixed at 1, so that surplus pieces
    // don't stretch the bar beyond its frame.
    bar->setScaleX(isReady ? 1 : float(equip.pieces) / float(needed));
    auto* const text = BaseNode::find<ui::Text>(cell, "ProgressText");
    if (equip.isMaxLevel()) return setTextWithLanguage(text, text::max, 16);
    text->setString(std::to_string(equip.pieces) + "/" + std::to_string(needed));
}

RefPtr<Node> createEquipCell(const Equip_abstract& equip) {
    RefPtr<Node> cell = BaseNode::load("Shop2021/node/ShopEquipNode.csb");
    ItemIcon2023Help::setIcon(equip.info.resourceId, *BaseNode::find<Node>(cell, "equipSprite"),
                              BaseNode::find<Node>(cell, "EquipBgBlue_95"));
    showProgress(cell, equip);
    return cell;
}

// Takes a copy, since the placeholder may replace it. Pieces get the cell with the progress bar;
// other goods use the scene of their row in the reward table.
RefPtr<Node> createCell(ResourceItemData goods) {
    // An offer without a drawn item is sold out, and shows a placeholder.
    if (goods.resourceType == EN_RESOURCE_TYPE::None) goods = Factory::createModel_equips(0, 0, EQUIP_HEAD, 1);
    if (const Equip_abstract* const equip = goods.getEquip()) return createEquipCell(*equip);
    const char* const file = RewardKind::of(goods.resourceType).options.shopCell;
    RefPtr<Node> cell = BaseNode::load(file ? file : "Shop2021/node/ShopGemNode.csb");
    // Kinds without a scene of their own borrow the one for diamonds, and need its icon replaced.
    if (!file) ItemIcon2023Help::setHeap(goods, *BaseNode::find<Node>(cell, "icon"));
    return cell;
}

const char* getButtonFile(int payment) {
    switch (payment) {
        case Shop2021DayItem::Coins: return "Shop2021/btns/ShopBtn2021Coin.csb";
        case Shop2021DayItem::Diamonds: return "Shop2021/btns/ShopBtn2021Gem.csb";
        case Shop2021DayItem::Video: return "Shop2021/btns/ShopBtn2021Ad.csb";
        default: return "Shop2021/btns/ShopBtn2021Free.csb";
    }
}

// Rebuilds all cells whenever something changes, instead of updating single ones. The state stays
// in MenuShopData2022, so a redraw loses nothing.
class DaySection : public BaseNode {
public:
    bool init() override;

private:
    void countDown();
    void refDayItems();
    void addOffer(int index, int bought);
    RefPtr<Node> createButton(int index, Node* cell, int price);
};

}  // namespace

RefPtr<Node> createDayItem() { return make<DaySection>(); }

bool DaySection::init() {
    initRootNode("Shop2021/item/ShopDayItem.csb");
    // Draws the stored offers first. If their day is over, countDown then asks for new ones, and
    // the cells are redrawn when that succeeds.
    refDayItems();
    countDown();
    schedule([this](float) { countDown(); }, "dayOffersEnd", 1);
    // A change in the player's equipment can alter the progress bars, and can make an offer of
    // pieces useless.
    Events::In().listen(
        EquipDataManager::changedEvent, [this](void*) { refDayItems(); }, this);
    return true;
}

// Runs once at the start and then every second, so a day that ends while the shop is open is
// noticed.
void DaySection::countDown() {
    const int left = Shop::checkTimer(key::dayOffersEnd);
    showTimeLeft(this, left);
    if (left > 0) return;
    // The section may be closed before the answer comes, hence ifAlive. After a failure the old
    // cells stay, and the next tick tries again while the time left is 0.
    Shop::setDailyRes(ifAlive(this, [this](bool succeeded) {
        if (succeeded) refDayItems();
    }));
}

void DaySection::refDayItems() {
    // What is left for free may have changed as well, so the red dot is brought up to date with
    // each redraw.
    Events::In().dispatch("CheckShopRedPoint");
    find<Node>("Panel_1")->removeAllChildren();
    const std::vector<int> bought = Shop::getDayBuyCounts();
    // The counts have maxOffers entries and the offers are cut to that number, so `i` fits both
    // lists.
    for (size_t i = 0; i < Shop::getDayOffers().size(); ++i) addOffer(int(i), bought[i]);
}

void DaySection::addOffer(int index, int bought) {
    const Shop2021DayItem& offer = Shop::getDayOffers()[size_t(index)];
    const ResourceItemData goods = Shop::getDayGoods(index);
    const bool isLeft = Shop::isDayOfferLeft(index);

    const RefPtr<Node> cell = createCell(goods);
    cell->setName("item_" + std::to_string(index));
    cell->setPosition(firstCell +
                      Vec2{float(index % columns) * cellDistance.x, float(index / columns) * cellDistance.y});
    // `goods` is still the original here, because createCell puts the placeholder only into its
    // own copy.
    showAmount(cell, goods.amount);
    find<Node>(cell, "PanelGray")->setVisible(!isLeft);
    const RefPtr<Node> button =
        isLeft ? createButton(index, cell, offer.getPrice(bought)) : load("Shop2021/btns/ShopBtn2021Buy.csb");
    button->setPosition(buttonPosition);
    find<Node>(cell, "Panel")->addChild(button);
    find<Node>("Panel_1")->addChild(cell);
}

// Needs the cell as well as the button, because the red dot is part of the cell.
RefPtr<Node> DaySection::createButton(int index, Node* cell, int price) {
    const Shop2021DayItem& offer = Shop::getDayOffers()[size_t(index)];
    RefPtr<Node> button = load(getButtonFile(offer.buytype));
    // Only offers for coins or diamonds have a number to show; the others get the dot instead.
    offer.isFreeOrVideo() ? playDotAnim(cell) : showPrice(button, price);
    if (offer.buytype == Shop2021DayItem::Video) {
        ShopPurchases::enableVideoButton(*find<ui::Button>(button, "BuyBtn"), true);
        CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(find<Node>(button, "IconButtonText"), 2.5f);
    }
    // The handler keeps the index and looks nothing up until the tap. A purchase may finish after
    // the section is closed, so the redraw is wrapped in ifAlive.
    onTap(button, "BuyBtn",
          [this, index] { ShopPurchases::buyDayOffer(index, ifAlive(this, [this] { refDayItems(); })); });
    return button;
}
