/*
 * Draws one slot of the chest row from its data model and a state name. The state name picks the
 * slot's animation, while the chest is a separate effect node that is replaced only when its file
 * changes. Thanks to both comparisons, refresh can run repeatedly without restarting what is
 * playing. The arrival effect needs a refresh first, since that creates the chest.
 */
#include "economy/chests/ChestHolderSlot.h"

#include <algorithm>
#include <utility>

#include "core/texts_generated.h"
#include "economy/chests/OpenChestDataManager.h"
#include "engine/tree/Actions.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/CsbNodeRegistMgr.h"

namespace {

constexpr int chestAtRest = 55;  // frame of the animation

const NodeClass<ChestHolderSlot> chestHolderSlot("ChestHolderSlot5");

}  // namespace

// Checks go from the outside in: slot, chest, then opening state. `isAnyUnlocking` matters only
// for a selected slot with a locked chest, and a ready chest looks the same selected or not.
const char* ChestHolderSlot::getSlotState(const UserChestInfoModel& slot, bool isSelected, bool isAnyUnlocking) {
    if (!slot.isUnlocked) return isSelected ? "CLICKED_lockedSlot" : "lockedSlot";
    if (!slot.hasChest) return isSelected ? "CLICKED_unlockedSlot_noChest" : "unlockedSlot_noChest";
    switch (slot.getChestOpenStateWhenHasChest()) {
        case UserChestInfoModel::Ready: return "unlockedSlot_hasChest_unlocked";
        case UserChestInfoModel::Unlocking:
            return isSelected ? "CLICKED_unlockedSlot_hasChest_unlocking" : "unlockedSlot_hasChest_unlocking";
        case UserChestInfoModel::Locked: break;
    }
    // Reached only for a locked chest; the other opening states have returned above.
    if (!isSelected) return "unlockedSlot_hasChest_locked_notFirst";
    return isAnyUnlocking ? "CLICKED_oneUnlocking_notSelf_slotHasChestLocked"
                          : "CLICKED_noInUnlocking_slotHasChestLocked";
}

void ChestHolderSlot::initAfterLoadFromCsb() {
    find<Node>("testChestSprite")->setVisible(false);
    play(find<Node>("ClickToUnlockNode"), "StartAnim", true);
    for (const char* text : {"ClickText", "UnlockText"}) {
        CommonUtils::makeNodeAutoResizeToItsParentWidthWithMargin(find<Node>(text), 0);
    }
    play(find<Node>("ClockNode"), "Ready_Loop", true);
}

// ---- Content

void ChestHolderSlot::refresh(const UserChestInfoModel& slot, const std::string& newState) {
    find<ui::Text>("unlockChestSlotDiamondsText")->setString(std::to_string(slot.diamondNum));
    showChest(slot.isHoldingChest() ? slot.chestInfo.getChestStyleCsbFilePath() : "");
    // Must follow showChest, as showTime uses the chest node and needs it to exist.
    if (chest) showTime(slot);
    if (std::exchange(state, newState) != newState) play(state);
}

void ChestHolderSlot::showChest(const std::string& file) {
    // The same file keeps the node and its running animation. An empty name, for a slot without a
    // chest, removes the old one.
    if (std::exchange(chestFile, file) == file) return;
    if (chest) chest->removeFromParent();
    chest = file.empty() ? nullptr : LoadEffect::create(file);
    if (!chest) return;
    // A chest first appears at rest; playArrival starts the drop separately.
    chest->stopAt(chestAtRest);
    find<Node>("Chest")->addChild(chest);
}

void ChestHolderSlot::showTime(const UserChestInfoModel& slot) {
    const int left = slot.getLeftedTimeInSecondsToUnlock();
    const UserChestInfoModel::OpenState openState = slot.getChestOpenStateWhenHasChest();
    find<ui::Text>("TopDescriptionText")
        ->setString(openState == UserChestInfoModel::Locked
                        ? OpenChestDataManager::getTimeStringWithLeftedTimeInSeconds(left)
                        : CommonUtils::getLocalizedTimeStringWithTimeInSeconds(left));
    const bool isReady = openState == UserChestInfoModel::Ready;
    // Starts the loop only when nothing plays, so neither a running loop nor the arrival animation
    // is cut off.
    if (isReady && chest->getCurAnimation().empty()) chest->playLoop("Ready_Loop");
}

void ChestHolderSlot::setForSale(bool on) { find<ui::Button>("UnlockChestSlotButton")->setEnabled(on); }
void ChestHolderSlot::setClickToUnlockVisible(bool shown) { find<Node>("ClickToUnlockContainer")->setVisible(shown); }

// ---- Effects

void ChestHolderSlot::playArrival() {
    if (!chest) return;
    chest->play("Chest_Win");
    Node* const hint = find<Node>("ClickToUnlockContainerParent");
    // Hides the hint while the chest drops. It is back in full after 0.55 seconds: 0.35 of waiting
    // and 0.2 of fading.
    hint->setOpacity(0);
    hint->runAction(act::sequence({act::delay(0.35f), act::fadeIn(0.2f)}));
}

// Above the last slots the text shifts left, to stay inside the window.
void ChestHolderSlot::showClickUnlockTips() {
    const RefPtr<Tips> bubble = Tips::create();
    find<Node>("TipsNode")->addChild(bubble);
    bubble->setTipsWithAutoClose(Tips::Above, text::tapToUnlock, 6, false);
    // A weak reference, as the bubble belongs to the node tree and closes by itself.
    tips = bubble;

    constexpr float margin = 8;
    Node* const body = find<Node>(bubble->getTipsNode(), "Body");
    // Needs the bubble in the tree, or its world position would be wrong. In a window 640 wide
    // with the bubble at 600, the edge is 640 - 8 - 600 = 32 in the bubble's space.
    const float rightEdge = Director::In().getWinSize().width - margin - bubble->convertToWorldSpace({}).x;
    // Takes the position as the body's left edge: a body 200 wide goes to -168 at most, and one
    // further left stays.
    body->setPositionX(std::min(body->getPosition().x, rightEdge - body->getContentSize().width));
}

void ChestHolderSlot::closeTips() {
    // The bubble may have closed already, which leaves the weak reference empty.
    if (tips) tips->closeAndDelete();
    tips = nullptr;
}
