/*
 * Builds the card for a reward and animates changes to its amount. create() picks the class, and
 * init() loads the scene file named by the reward's kind and fills it. Equipment cards also count
 * up from the pieces owned before to the new total, a step in each update, with a bar for the next
 * level. Doubling changes only what is shown; the stored amount stays as it was.
 */
#include "economy/rewards/ItemNode.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "economy/rewards/ItemIcon2023Help.h"
#include "economy/rewards/RewardKinds.h"
#include "engine/tree/Actions.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

// Trophies can also be lost.
std::string getAmountText(int amount) { return (amount > 0 ? "+" : "") + std::to_string(amount); }

}  // namespace

RefPtr<ItemNode> ItemNode::create(const ResourceItemData& item) {
    // Callers have to expect null here: a kind without a scene file for its card has no tile.
    if (!RewardKind::of(item.resourceType).options.card) return nullptr;
    if (item.resourceType == EN_RESOURCE_TYPE::EquipPieces) return make<ItemEquipNode>(item);
    return make<ItemNode>(item);
}

bool ItemNode::init(const ResourceItemData& shown) {
    item = shown;
    initRootNode(RewardKind::of(item.resourceType).options.card);
    if (Node* const icon = getNodeByName(rootNode, "sp")) ItemIcon2023Help::setHeap(item, *icon);
    // Picture and amount are both optional in a card's scene, so a missing node is skipped.
    auto* const amount = dynamic_cast<ui::Text*>(getNodeByName(rootNode, "num"));
    if (amount) amount->setString(getAmountText(item.amount));
    return true;
}

void ItemNode::doubleAmount() { showDoubled("num"); }

void ItemNode::showDoubled(const std::string& textName) {
    auto* const text = find<ui::Text>(textName);
    // Computed from the unchanged amount, so a second call shows the same number and doesn't
    // double again.
    text->setString(getAmountText(2 * item.amount));
    text->setTextColor({255, 0, 0, 255});
    text->runAction(act::sequence({act::scaleTo(0.2f, 2), act::delay(0.1f), act::scaleTo(0.1f, 1)}));
}

// ---- Equipment

bool ItemEquipNode::init(const ResourceItemData& pieces) {
    const Equip_abstract* const equip = pieces.getEquip();
    // The equipment is checked first, so nothing is loaded for pieces whose item can't be found.
    if (!equip || !ItemNode::init(pieces)) return false;
    const EquipStatic& info = equip->info;
    find<Sprite>("equipSp")->setPicture(EquipCommonTools::getEquipFileName(info));
    CommonUtils::localizeText(find<ui::Text>("equipNameText"), equip->getDisplayName(), 0);
    auto* const quality = find<ui::Text>("equipQualityText");
    setTextWithLanguage(quality, EquipCommonTools::getQualityTypeTextId(info.quality));
    quality->setTextColor(EquipCommonTools::getQualityTypeTextColor(info.quality));
    find<ui::Layout>("topQualityBg")->setBackgroundColor(EquipCommonTools::getQualityTypeColor(info.quality));
    find<ui::Text>("equipNumText")->setString(getAmountText(item.amount));

    // Counting starts at the old number. With 30 pieces before and 25 won it runs from 30 to 55.
    shown = item.piecesBefore;
    needed = equip->getUpgradePiece();
    setPorgressTo(shown + item.amount);
    return true;
}

void ItemEquipNode::doubleAmount() {
    showDoubled("equipNumText");
    // Moves the target on by the same amount again, in the example from 55 to 80. Counting goes on
    // from the number shown at that moment.
    setPorgressTo(target + item.amount);
}

void ItemEquipNode::setPorgressTo(int newTarget) {
    target = newTarget;
    showProgress();
    // Leaves the starting number readable for half a second before update() begins to count.
    after(0.5f, [this] { scheduleUpdate(); });
}

void ItemEquipNode::update(float) {
    shown = getNextShown(shown, target);
    showProgress();
    // Stops the updates at the target; setPorgressTo() starts them again for a new one.
    if (shown == target) unscheduleUpdate();
}

int ItemEquipNode::getNextShown(int shown, int target) {
    const int left = target - shown;
    // From 0 to 130 the numbers are 50, 70, 90, 100, 110 and then single steps from 111 on. The
    // min() below keeps a step from passing the target.
    const int step = left > 100 ? 50 : left > 50 ? 20 : left > 20 ? 10 : 1;
    return std::min(shown + step, target);
}

void ItemEquipNode::showProgress() {
    showPieces(*find<ui::Text>("equipProgressText"), *find<Sprite>("progressSp"), shown, needed);
}

void ItemEquipNode::showPieces(ui::Text& text, Sprite& bar, int pieces, int needed) {
    constexpr Color3B filling = {138, 207, 58}, full = {255, 139, 2};
    const bool isFull = pieces >= needed;  // on the last level as well
    // On the last level `needed` is 0, so isFull is true and the division is skipped. Otherwise 12
    // of 40 pieces fill 0.3 of the bar.
    bar.setScaleX(isFull ? 1 : float(pieces) / float(needed));
    bar.setColor(isFull ? full : filling);
    text.setString(needed ? std::to_string(pieces) + "/" + std::to_string(needed) : "MAX");
}
