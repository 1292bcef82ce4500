/*
 * Shows the selected slot in a panel that points at it. Opening places the arrow and the panel,
 * while refreshing fills in the chest, prices and times and plays the animation for the slot's
 * state. `shownState` links the two parts: it keeps repeated refreshes from restarting an
 * animation, and closing empties it so that the next refresh plays again.
 */
#include "economy/chests/ChestDetailsInfo.h"

#include <utility>

#include "core/MultiLanguageUtils.h"
#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/equip/EquipCommonTools.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

const NodeClass<ChestDetailsInfo> chestDetailsInfo("ChestDetailsInfo5");

}  // namespace

void ChestDetailsInfo::initAfterLoadFromCsb() {
    // Has to be read before the first `open`, which moves this node.
    centredArrowX = find<Node>("TipsBoxContainer")->getPosition().x;
    play(find<Node>("ClockNode"), "Ready_Loop", true);
}

// ---- Opening and closing

// The arrow moves to the slot. The large panel, for a chest, stays centred; the small one moves along.
void ChestDetailsInfo::open(const Node& slotNode, bool hasChest) {
    Node* const tip = find<Node>("TipsBoxContainer");
    // A node's position is given in its parent's space, so both conversions go through the
    // parents: slot to world, then world to the space of the tip.
    const Vec2 slotInWorld = slotNode.getParent()->convertToWorldSpace(slotNode.getPosition());
    const float x = tip->getParent()->convertToNodeSpace(slotInWorld).x;
    tip->setPositionX(x);
    // Undoes the shift of the arrow. With a centre of 320 and a slot at 100, the large panel moves
    // by 220 and ends at 320 again.
    find<Node>("PanelContainer")->setPositionX(hasChest ? centredArrowX - x : 0);
    play("TipsOpen");
}

void ChestDetailsInfo::close() {
    // Closing a panel that shows no state does nothing, so repeated calls are fine.
    if (!std::exchange(shownState, "").empty()) play("none");
}

// ---- Content

void ChestDetailsInfo::refreshUiWithUserChestInfoModel(const UserChestInfoModel& slot, const std::string& state) {
    // Without a chest, the chest texts keep their old content; the state's animation decides what
    // is seen.
    if (slot.isHoldingChest()) refreshWithModel(slot);
    find<ui::Text>("unlockSlotDiamonsText")->setString(std::to_string(slot.diamondNum));
    CommonUtils::centerBesideIcon(find<Node>("spriteUnlockSlot"), {find<ui::Text>("unlockSlotDiamonsText")}, 5);
    if (std::exchange(shownState, state) != state) play(state);
}

void ChestDetailsInfo::refreshWithModel(const UserChestInfoModel& slot) {
    const ChestInfoModel& chest = slot.chestInfo;
    find<Node>("ChestSprite")->setPicture(chest.getChestFileName());
    // The rank level counts from 0, the shown level from 1.
    find<ui::Text>("ChestLevelText")->setString(getStringWithId(text::level) + std::to_string(chest.rankLevel + 1));
    find<ui::Text>("coinsText")->setString(std::to_string(chest.coinNum));
    find<ui::Text>("needDiamonsText")->setString(std::to_string(slot.openNowNeededDiamonsCount()));
    CommonUtils::centerBesideIcon(find<Node>("spriteOpenNow"), {find<ui::Text>("needDiamonsText")}, 5);
    showTime(slot);
    showPieces(*find<Node>("Panel_ChanceToGet"), chest);
}

void ChestDetailsInfo::showTime(const UserChestInfoModel& slot) {
    const int left = slot.getLeftedTimeInSecondsToUnlock();
    // Two texts share this name, so each is searched below its own parent. They also use different
    // time formats.
    find<ui::Text>(find<Node>("ChestDetailsExtra"), "AccelerateTimerText")
        ->setString(OpenChestDataManager::getTimeStringWithLeftedTimeInSeconds(left));
    find<ui::Text>(find<Node>("ChestDetails"), "AccelerateTimerText")
        ->setString(CommonUtils::getLocalizedTimeStringWithTimeInSeconds(left));

    const bool hasVideo = ChestSlotOperations::hasVideo();
    auto* const watch = find<ui::Text>("Text_SpeedUp");
    auto* const effect = find<ui::Text>("speedUpTimeText");
    // If the video takes off less than what is left, some waiting remains and the label says -50%.
    // When 600 seconds are left and the video covers 600, it promises to finish now.
    effect->setString(ChestSlotOperations::getSecondsForVideo(left) < left ? "-50%" : getStringWithId(text::finishNow));
    for (ui::Text* text : {watch, effect})
        text->setTextColor(hasVideo ? Color4B{255, 255, 255, 255} : Color4B{210, 206, 204, 255});
    // Comes after the texts are set, because their widths depend on the content.
    CommonUtils::centerBesideIcon(find<Node>("watchVideoIcon"), {watch, effect}, 15);
    find<ui::Button>("Button_OpenNowVideo")->setEnabled(hasVideo);
}

void ChestDetailsInfo::showPieces(Node& row, const ChestInfoModel& chest) {
    constexpr float distance = 60;
    // Clears the icons of an earlier call, which would otherwise pile up.
    row.removeAllChildren();
    // Icons sit 60 apart around the middle: three start at -60 and four at -90. For a chest
    // without equipment the loop adds nothing and this start isn't used.
    Vec2 at = Rect{{}, row.getContentSize()}.middle() - Vec2{distance * float(chest.equips.size() - 1) / 2, 0};
    for (const auto& [quality, pieces] : chest.equips) {
        const RefPtr<Node> icon = BaseNode::load("Riruvudur/Chest/EquipIconNode.csb");
        find<Node>(icon, "sp")->setPicture(EquipCommonTools::getEquipQualityIconNode(quality));
        find<ui::Text>(icon, "num")->setString("x" + std::to_string(pieces));
        icon->setPosition(at);
        row.addChild(icon);
        at.x += distance;
    }
}
