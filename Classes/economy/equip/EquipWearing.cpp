/*
 * Draws one equipment tab from the item that EquipsCollection reports as worn. Setup stores the
 * type, then draws; after that, refreshUI runs again on each change event and each change of
 * selection. It reads everything anew from the collection, so the tab itself keeps only its type
 * and whether it is selected.
 */
#include "economy/equip/EquipWearing.h"

#include "core/MultiLanguageUtils.h"
#include "economy/equip/EquipCommonTools.h"
#include "economy/equip/EquipDataManager.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<EquipWearing> equipWearing("EquipWearing");

}  // namespace

void EquipWearing::initAfterLoadFromCsb(EN_EQUIP_TYPE kind, std::function<void()> onClick) {
    // Has to come first: the titles and refreshUI look up their data by this type.
    type = kind;
    onTap("clickBtn", std::move(onClick));
    for (const char* title : {"titleText", "selectTitleText"})
        CommonUtils::localizeText(find<ui::Text>(title), EquipCommonTools::getEquipTypeName_multiLanguage(type), 18);
    play("startAnim");
    setDot(find<Node>("ANM_Dot_Info"));

    refreshUI();
    Events::In().listen(
        EquipDataManager::changedEvent, [this](void*) { refreshUI(); }, this);
}

void EquipWearing::setIsSelected(bool on) {
    // Without this, selecting the tab that is already selected would start its animation again.
    if (on == isSelected) return;
    isSelected = on;
    play(on ? "selectAnim" : "startAnim");
    refreshUI();
}

void EquipWearing::refreshUI() {
    const EquipsCollection& all = *EquipDataManager::getInstance()->getEquipsCollection(type);
    const Equip_abstract& worn = *all.getWorn();
    // The first item of a collection stands for wearing nothing; its grey quality is what is
    // tested here.
    const bool wearsNothing = worn.info.quality == QUALITY_GREY;
    find<Node>("selectTitleText")->setVisible(isSelected);
    find<Node>("titleText")->setVisible(!isSelected && wearsNothing);
    find<Node>("bgSprite")->setPicture(EquipCommonTools::getQualityBgFileName(worn.info.quality, true));
    find<Node>("equipSprite")->setPicture(EquipCommonTools::getEquipFileName(worn.info));

    auto* const level = find<ui::Text>("levelText");
    level->setVisible(!wearsNothing);
    // Levels count from 0, so level 0 is shown as 1.
    CommonUtils::localizeText(level, getStringWithId(text::lv) + std::to_string(worn.level + 1), 16);

    // An item that is both new and ready for an upgrade counts twice, which doesn't matter as the
    // sum is only compared with 0.
    const bool hasBadge = all.getCountOfActState() + all.getCountOfUpgradeState() > 0;
    showDot(hasBadge);
    if (hasBadge) playAnmDotAnim(Info);
}
