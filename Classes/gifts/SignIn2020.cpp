/*
 * Shows the calendar of sign-in gifts and hands out the one that is due. The stored number of
 * gifts taken is also the index of the next gift, and this one number decides the state of each
 * cell, the button and what receive() gives. While a gift can be taken, the close button is hidden
 * and the back key presses the get button instead.
 */
#include "gifts/SignIn2020.h"

#include "NetSystem/connection/Batch.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/MultiLanguageUtils.h"
#include "economy/GameDataBaseManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/ResourceDisplayManager.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr int days = 7;

RefPtr<Node> createEquipCell(const Equip_abstract& equip) {
    RefPtr<Node> cell = BaseNode::load("SignIn2020/DailyItemEquip.csb");
    const EN_QUALITY_TYPE quality = equip.info.quality;
    BaseNode::find<Node>(cell, "itemSp")->setPicture(EquipCommonTools::getEquipFileName(equip.info));
    BaseNode::find<Node>(cell, "itemBg")->setPicture(EquipCommonTools::getQualityBgFileName(quality, false));
    CommonUtils::localizeText(BaseNode::find<ui::Text>(cell, "itemNameText"), equip.getDisplayName(), 0);
    auto* const qualityText = BaseNode::find<ui::Text>(cell, "qualityText");
    setTextWithLanguage(qualityText, EquipCommonTools::getQualityTypeTextId(quality));
    qualityText->setTextColor(EquipCommonTools::getQualityTypeTextColor(quality));
    return cell;
}

RefPtr<Node> createCell(const ResourceItemData& gift) {
    // Equipment is tested first because its cell shows quality and name, which the cells chosen by
    // resource type below don't set.
    if (const Equip_abstract* const equip = gift.getEquip()) return createEquipCell(*equip);
    const char* const file = RewardKind::of(gift.resourceType).options.dayCell;
    // Kinds with a cell file of their own need no picture set. The others share the chest cell,
    // which gets its picture in the next step.
    RefPtr<Node> cell = BaseNode::load(file ? file : "SignIn2020/DailyItemChest.csb");
    if (!file) ItemIcon2023Help::setHeap(gift, *BaseNode::find<Node>(cell, "itemSp"));
    return cell;
}

}  // namespace

bool SignIn2020::hasGift() {
    return store().getNewestDataForKey(key::signInGiftsTaken) < days &&
           !store().getNewestDataForKey(key::signInGiftTakenToday);
}

bool SignIn2020::init() {
    if (!GiftPopUp::init("SignIn2020/SignInLayer.csb", "ON")) return false;
    // Read before the cells are added, since addDay() compares each day with it.
    taken = store().getNewestDataForKey(key::signInGiftsTaken);
    SqliteRows rows = GameDataBaseManager::getInstance()->getQuery("SELECT * FROM SignIn");
    for (; !rows.atEnd(); rows.next()) {
        // The order of the rows decides the day: the first row is day 0 in the code and uses the
        // text day1.
        gifts.push_back(ResourceItemDataFactory::createModel(rows.getInt("RID"), rows.getInt("Amount")));
    }
    for (int day = 0; day < int(gifts.size()); ++day) addDay(day);

    auto* const button = find<ui::Button>("getBtn");
    onTap(*button, [this] { receive(); });
    // hasGift() knows just the fixed number of days, so the size of the table is checked too:
    // receive() uses `taken` as an index into `gifts`.
    button->setEnabled(hasGift() && taken < int(gifts.size()));
    find<Node>("CloseBtn")->getParent()->setVisible(!button->isEnabled());
    return true;
}

void SignIn2020::keyBackCallBack() {
    auto* const button = find<ui::Button>("getBtn");
    // A click takes the same path as a tap. Once the button is disabled, also while the request of
    // receive() runs, the key goes to the base class.
    button->isEnabled() ? button->click() : GiftPopUp::keyBackCallBack();
}

void SignIn2020::addDay(int day) {
    const ResourceItemData& gift = gifts[size_t(day)];
    const RefPtr<Node> cell = createCell(gift);
    // The cells stand 156 apart: day 0 at x = 100, day 6 at 100 + 936 = 1036.
    cell->setPosition({100 + 156 * float(day), 210});
    // Relies on the text ids of the days following one another without a gap.
    setTextWithLanguage(BaseNode::find<ui::Text>(cell, "dayText"), text::day1 + day);
    BaseNode::find<ui::Text>(cell, "amountText")->setString("+" + std::to_string(gift.amount));
    find<Node>("itemHolder")->addChild(cell);
    // With 2 gifts taken, days 0 and 1 play "getted", day 2 "selected" and the rest "normal".
    play(find<Node>(cell, "Day"), day < taken ? "getted" : day == taken ? "selected" : "normal");
}

// Closes together with the pop-up that shows the gift.
void SignIn2020::receive() {
    auto* const button = find<ui::Button>("getBtn");
    button->setEnabled(false);
    const Batch batch(
        "SignIn::getReward", ifAlive(this, [this, button](bool succeeded) {
            if (!succeeded) return button->setEnabled(true);
            button->setVisible(false);  // would be seen below the gift
            ResourceDisplayManager::getInstance()->setUIClosedCallBack(ifAlive(this, [this] { close(); }));
        }));
    // Both records and the gift itself are made under one batch, so that a gift isn't given
    // without being counted.
    store().setDataForKey(key::signInGiftsTaken, taken + 1);
    store().setDataForKey(key::signInGiftTakenToday, true);
    // `taken` itself isn't raised, so it still points at the gift due, and another try after a
    // failure sends the same values.
    gifts[size_t(taken)].distribute();
}
