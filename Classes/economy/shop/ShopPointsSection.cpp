// Goods for PK score. Each has a daily limit.

#include "core/tables/Tables.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/shop/MenuShopData2022.h"
#include "economy/shop/ShopCells.h"
#include "economy/shop/ShopPurchases.h"
#include "economy/shop/ShopSections.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

// The table needs rows 1 to 6, and the purchase counts need as many entries, because showPurchases
// reads them with a checked index.
constexpr int goodsCount = 6;

// The rows are numbered from 1 and the cells from 0. ShopPurchases::buyForPkScore makes the same
// shift, and both must agree, or the player would get something other than what the cell shows.
const cfg::ShopPkScore2023& getGood(int index) { return cfg::Tables::In().shopPkScore2023.get(index + 1); }

void showGoods(Node* cell, const ResourceItemData& goods) {
    const bool isGold = goods.resourceType == EN_RESOURCE_TYPE::Coins;
    BaseNode::find<Node>(cell, "bg")->setVisible(isGold);
    BaseNode::find<Node>(cell, "bg2")->setVisible(!isGold);
    ItemIcon2023Help::setHeap(goods, *BaseNode::find<Node>(cell, "icon"));
}

// Equipment takes its scale from the table row and has its own background sprite, so it needs the
// row and not just the goods made from it.
void showEquip(Node* cell, const cfg::bd::goods& goods) {
    auto* const icon = BaseNode::find<Sprite>(cell, "equipSprite");
    icon->setScale(goods.iconScale);
    ItemIcon2023Help::setIcon(goods.rid, *icon, BaseNode::find<Sprite>(cell, "EquipBgBlue_95"));
}

// Runs at filling and after each confirmed purchase. With a limit of 3, two purchases show "2/3"
// and leave the button; the third shows "3/3" and swaps it for the inactive one.
void showPurchases(Node* cell, int index) {
    const int bought = MenuShopData2022::getPkScoreCounts().at(size_t(index)), limit = getGood(index).dailyLimit;
    BaseNode::find<ui::Text>(cell, "TextOther")->setString(std::to_string(bought) + "/" + std::to_string(limit));
    BaseNode::find<Node>(cell, "select")->setVisible(bought < limit);
    BaseNode::find<Node>(cell, "unselect")->setVisible(bought >= limit);
}

void fill(Node* cell, int index) {
    const cfg::ShopPkScore2023& good = getGood(index);
    const ResourceItemData goods = ResourceItemDataFactory::createModel(good.goods->rid, good.goods->count);
    const Equip_abstract* const equip = goods.getEquip();
    equip ? showEquip(cell, *good.goods) : showGoods(cell, goods);
    showAmount(cell, goods.amount);
    showPrice(BaseNode::find<Node>(cell, "select"), good.price);
    showPurchases(cell, index);
    // Equipment that the player already owns can't be bought even if the limit allows it. This
    // must follow showPurchases, which would otherwise show the button again.
    if (equip && equip->isOwned()) {
        BaseNode::find<Node>(cell, "select")->setVisible(false);
        BaseNode::find<Node>(cell, "unselect")->setVisible(true);
    }
    BaseNode::onTap(cell, "select",
                    [=] { ShopPurchases::buyForPkScore(index, ifAlive(cell, [=] { showPurchases(cell, index); })); });
}

// The section with its goods and the time left until midnight, which it counts down itself once a
// second.
class PointsSection : public BaseNode {
public:
    bool init() override;

private:
    void countDown();

    // Read from the clock once, when the section is made; after that only countDown changes it.
    int secondsToMidnight = int(CommonUtils::getLeftSecondsForThisDayOver());
};

}  // namespace

RefPtr<Node> createSnsPointItem() { return make<PointsSection>(); }

bool PointsSection::init() {
    initRootNode("Shop2021/item/ShopPointsItem.csb");
    for (int i = 0; i < goodsCount; ++i) fill(getShopCell(*this, i), i);
    // The direct call shows the time at once; the schedule would leave the text unset for the
    // first second.
    countDown();
    schedule([this](float) { countDown(); }, "SHOP22_SNS_TIME", 1);
    return true;
}

// The daily limits are reset at the next start of the game.
void PointsSection::countDown() {
    // Shown first and lowered afterwards, so the full starting value appears too. It stops at 0
    // and never turns negative.
    showTimeLeft(this, secondsToMidnight);
    if (secondsToMidnight > 0) --secondsToMidnight;
}
