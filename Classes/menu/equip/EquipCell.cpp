/*
 * Draws the card of an item of equipment, in a cell that the table reuses. init() loads the scene
 * once; updateCellWithData() then sets the card from the item, including what has to be hidden, so
 * that nothing of the previous item stays visible. Only isHinting is carried from one update to
 * the next, to leave a running upgrade hint alone.
 */
#include "menu/equip/EquipCell.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/Equip_abstract.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"

namespace {

constexpr Color3B ownedBackground = {225, 223, 188}, missingBackground = {87, 87, 87};
constexpr Color3B collecting = {138, 207, 58}, enough = {255, 139, 2};

}  // namespace

bool EquipCell::init() {
    setContentSize(size);
    load(*this, "MenuEquip/EquipCard.csb");
    rootNode->setPosition({size.width / 2, size.height / 2});
    // A second timeline of the same scene, so that the effects that play once don't replace the
    // looping hint.
    effects = Timeline::load("MenuEquip/EquipCard.csb");
    rootNode->runAction(effects);
    find<ui::Widget>("bgButton")->setTouchEnabled(false);  // the table distinguishes taps from drags

    play(find<Node>("levelUpNode"), "Ready_Loop", true);
    setDot(find<Node>("ANM_Dot_Info"));
    return true;
}

void EquipCell::updateCellWithData(const Equip_abstract* equip, bool isSelected) {
    const EquipStatic& info = equip->info;
    const bool isOwned = equip->isOwned();

    find<ui::Layout>("bgPanel")->setBackgroundColor(isOwned ? ownedBackground : missingBackground);
    find<ui::Layout>("titlePanel")->setBackgroundColor(EquipCommonTools::getQualityTypeColor(info.quality));
    CommonUtils::localizeText(find<ui::Text>("titleText"), equip->getDisplayName(), 22);
    find<Node>("SpecialButton")->setVisible(info.quality == QUALITY_ORANGE);
    auto* const picture = find<Sprite>("equipSprite");
    picture->setPicture(EquipCommonTools::getEquipFileName(info));
    picture->setGrey(!isOwned);
    find<Node>("equipedSprite")->setVisible(equip->isWorn());
    find<Node>("selecteStatePanel")->setVisible(isSelected);

    auto* const level = find<ui::Text>("levelText");
    level->setVisible(isOwned);
    // Levels count from 0 but are shown from 1: level 4 reads as 5.
    CommonUtils::localizeText(level, getStringWithId(text::lv) + std::to_string(equip->level + 1), 26);

    auto* const propertyText = find<ui::Text>("propertyText");
    // Hides the parent, so that whatever surrounds the text disappears with it.
    propertyText->getParent()->setVisible(isOwned && info.propertyType != PROPERTY_NONE);
    const std::string property = EquipCommonTools::getEquipPropertyName_multiLanguage(info.propertyType);
    CommonUtils::localizeText(propertyText, property + "+" + std::to_string(equip->getCurrentLevelPropertyValue()), 22);

    showProgress(*equip);
    showBadge(*equip, isSelected);
}

void EquipCell::showProgress(const Equip_abstract& equip) {
    auto* const text = find<ui::Text>("progressText");
    auto* const bar = find<ui::Layout>("loadingBar");
    const bool isReady = equip.isMaxLevel() || equip.isPiecesEnoughToUpgrade();
    bar->setBackgroundColor(isReady ? enough : collecting);

    // These two cases have no piece count: a missing item gets an empty bar, one at the highest
    // level a full bar. Ownership is asked first for the text, so a missing item never reads as
    // complete.
    if (!equip.isOwned() || equip.isMaxLevel()) {
        setTextWithLanguage(text, equip.isOwned() ? text::max : text::notOwned, 22);
        bar->setScaleX(equip.isOwned() ? 1 : 0);
        return;
    }
    const int needed = equip.getUpgradePiece();
    // Font and size are set again because the same text may have shown a localized word before.
    text->setFontName(titlingFont);
    text->setFontSize(22);
    text->setString(std::to_string(equip.pieces) + "/" + std::to_string(needed));
    // 15 of 20 pieces fill the bar to 0.75, and 30 of 20 are capped at 1. The lower bound of 1
    // avoids a division by zero.
    bar->setScaleX(std::min(float(equip.pieces) / float(std::max(needed, 1)), 1.0f));
}

void EquipCell::showBadge(const Equip_abstract& equip, bool isSelected) {
    // Selecting an item hides its "new" mark at once, without waiting for actState to change.
    const bool isNew = equip.actState == ACT_NEW && !isSelected;
    const bool canUpgrade = equip.isPiecesEnoughToUpgrade();
    showDot(isNew || canUpgrade);
    if (isNew || canUpgrade) playAnmDotAnim(Info);
    // Updates also come when nothing about the hint has changed; playing it again would make the
    // animation jump back to its start.
    if (isHinting == canUpgrade) return;
    isHinting = canUpgrade;
    play(canUpgrade ? "upgradeAnim" : "startStateAnim", canUpgrade);
}
