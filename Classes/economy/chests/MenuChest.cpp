/*
 * Shows the stored slots and turns taps into server actions. Changes end in refresh(), which
 * redraws all slots from the stored data: after an action's answer, on a tick of the countdown,
 * and when the selection changes. `selected` decides whether the panel is open, and select() alone
 * changes it, together with the back key. New chests are drawn as empty slots until
 * showNewChests() finds the menu uncovered.
 */
#include "economy/chests/MenuChest.h"

#include <algorithm>
#include <utility>

#include "core/KeyBackControl.h"
#include "economy/chests/OpenChestDataManager.h"
#include "engine/loop/Input.h"
#include "kit/KeyValueStore.h"
#include "ui/base/MaskLayer.h"

namespace {

constexpr const char* hintShown = "ChestTipsShowedOnce";
constexpr float secondsBetweenChecks = 1.5f;

OpenChestDataManager& chests() { return *OpenChestDataManager::getInstance(); }

// A slot that the server hasn't sent is locked and not for sale.
UserChestInfoModel getSlot(int holderId) {
    // Returns a copy, so refresh() can alter it for display without touching the stored slot.
    const auto& all = chests().getUserChestInfoModelsVector();
    return holderId < int(all.size()) ? all[size_t(holderId)] : UserChestInfoModel();
}

bool isReady(int holderId) { return getSlot(holderId).getChestOpenStateWhenHasChest() == UserChestInfoModel::Ready; }

// True below a pop-up, and below the tutorial's dark mask around a button.
bool isMenuCovered() {
    return std::ranges::any_of(Director::In().getRunningScene()->getChildren(), [](const RefPtr<Node>& each) {
        return each->getLocalZOrder() >= int(ZOrder::PopUps) || dynamic_cast<const MaskLayer*>(each.get());
    });
}

}  // namespace

bool MenuChest::init() {
    if (!CsbLayer_abstract::init()) return false;
    initRootNode("Chest/MenuChest.csb", true);
    for (int i = 0; i < int(slots.size()); ++i) bindSlot(i);
    bindPanel();
    // Slots and panel must be bound by now: refresh() uses both.
    refresh();
    schedule([this](float) { showNewChests(); }, "newChests", secondsBetweenChecks);
    return true;
}

// ---- Taps

void MenuChest::bindSlot(int holderId) {
    ChestHolderSlot* const slot = slots[size_t(holderId)] =
        find<ChestHolderSlot>("ChestNode0" + std::to_string(holderId));
    slot->initAfterLoadFromCsb();
    for (const char* button : {"ForegroundButton", "OpenButton"}) {
        const auto tapped = [=, this] { clickedChestSlot(holderId); };
        slot->onTap(button, tapped, "Inject");
    }
    const auto unlock = [=, this] { run(ChestSlotOperations::unlockChestSlot_network, holderId); };
    slot->onTap("UnlockChestSlotButton", unlock, "buy");
}

void MenuChest::bindPanel() {
    panel = find<ChestDetailsInfo>("ChestDetailsInfoNode");
    panel->initAfterLoadFromCsb();
    panel->find<ui::Widget>("bgButton")->addClickEventListener([this](Node&) { clickedBlankArea(); });
    constexpr struct {
        const char *button, *sound;
        Operation operation;
    } buttons[] = {{"Button_Unlock", "button", ChestSlotOperations::startToUnlockChest_network},
                   {"Button_UnlockSlot", "buy", ChestSlotOperations::unlockChestSlot_network},
                   {"Button_OpenNow", "buy", ChestSlotOperations::openNowWithDiamonds_network},
                   {"Button_OpenNowVideo", "buy", ChestSlotOperations::openNowWithWatchVideo}};
    for (const auto& [button, sound, operation] : buttons) {
        // Reads `selected` at the time of the tap, so one binding serves all slots.
        const auto tapped = [this, operation = operation] {
            if (selected != none) run(operation, selected);  // else the panel is closing
        };
        panel->onTap(button, tapped, sound);
    }
}

void MenuChest::clickedChestSlot(int holderId) {
    const UserChestInfoModel slot = getSlot(holderId);
    // A new chest still looks like an empty slot, so a tap on it is ignored until it has arrived.
    if (slot.isNew || (!slot.isUnlocked && !isForSale(holderId))) return;
    for (ChestHolderSlot* each : slots) each->closeTips();
    isReady(holderId) ? run(ChestSlotOperations::openChest_network, holderId) : select(holderId);
}

void MenuChest::run(Operation operation, int holderId) {
    // ifAlive drops the answer if the menu is gone by then. Success closes the panel; failure
    // redraws and leaves the selection, unless its chest has become ready.
    operation(holderId, ifAlive(this, [this](bool succeeded) { succeeded ? clickedBlankArea() : refresh(); }));
}

// The last slot is for sale once the one before it is unlocked.
bool MenuChest::isForSale(int holderId) {
    const UserChestInfoModel slot = getSlot(holderId);
    return !slot.isUnlocked && slot.diamondNum > 0 && (holderId < 4 || getSlot(3).isUnlocked);
}

// ---- Content

// The back key closes the panel, like a tap outside of it.
void MenuChest::select(int holderId) {
    const int previous = std::exchange(selected, holderId);
    // Moving from one slot to another keeps the entry pushed for the first, so pushes and pops
    // stay in pairs.
    if (previous == none && selected != none) {
        KeyBackControl::In().pushKeyBackCallFunc(
            "", [this] { clickedBlankArea(); }, this);
    }
    if (previous != none && selected == none) {
        KeyBackControl::In().popKeyBackCallFunc(this);
        Input::In().ignoreSecondTap(0.4f);  // a double click must not press the button below
    }
    // May call select(none) itself when the chest has just become ready, so `selected` is tested
    // again afterwards: -1 must not reach the array index.
    refresh();
    if (selected != previous && selected != none)
        panel->open(*slots[size_t(selected)], getSlot(selected).isHoldingChest());
}

void MenuChest::refresh() {
    // Ends after one round: select(none) calls refresh() again, this time with nothing selected.
    if (selected != none && isReady(selected)) return clickedBlankArea();
    const bool isAnyUnlocking = chests().getUnlockingModel();
    for (int i = 0; i < int(slots.size()); ++i) {
        UserChestInfoModel slot = getSlot(i);
        if (slot.isNew) slot.hasChest = false;
        const char* const state = ChestHolderSlot::getSlotState(slot, i == selected, isAnyUnlocking);
        ChestHolderSlot& shown = *slots[size_t(i)];
        shown.refresh(slot, state);
        shown.setForSale(isForSale(i));
        shown.setClickToUnlockVisible(!isAnyUnlocking);
        if (i == selected) panel->refreshUiWithUserChestInfoModel(slot, state);
    }
    if (selected == none) panel->close();
    // The timer drops its listeners when a countdown ends, so the menu registers again for the
    // next chest. Registering twice does no harm, as the listeners are a set.
    if (isAnyUnlocking) chests().getTimer().addDelegate(this);
}

// Waits until nothing covers the menu, so that the player sees the new chests drop in.
void MenuChest::showNewChests() {
    if (!getParent()->isVisible() || isMenuCovered()) return;
    // A reference, not getSlot(): isNew must be cleared in the stored slot.
    auto& all = chests().getUserChestInfoModelsVector();
    for (size_t i = 0; i < std::min(slots.size(), all.size()); ++i) {
        // Cleared before refresh(), which would otherwise still draw the slot as empty while the
        // arrival plays.
        if (!std::exchange(all[i].isNew, false)) continue;
        refresh();
        slots[i]->playArrival();
    }
    if (!KeyValueStore::getBool(hintShown)) makeFirstLockedChestPopTips();
}

void MenuChest::makeFirstLockedChestPopTips() {
    for (int i = 0; i < int(slots.size()); ++i) {
        const UserChestInfoModel slot = getSlot(i);
        // An empty slot reports Locked as well, hence the first test.
        if (!slot.isHoldingChest() || slot.getChestOpenStateWhenHasChest() != UserChestInfoModel::Locked) continue;
        // Stored only once a locked chest is found; until then the search repeats with later
        // checks.
        KeyValueStore::set(hintShown, true);
        return slots[size_t(i)]->showClickUnlockTips();
    }
}
