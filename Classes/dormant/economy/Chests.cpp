/*
 * Picks a chest slot for the player by tapping its button, and draws random amounts. The two
 * functions are independent of each other.
 */
#include "dormant/economy/Chests.h"

#include <cstdlib>

#include "economy/chests/ChestHolderSlot.h"
#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"

int selectDefaultChestSlot(const MenuChest& page) {
    using Slot = UserChestInfoModel;
    const std::vector<Slot>& slots = OpenChestDataManager::getInstance()->getUserChestInfoModelsVector();
    // The state is the outer loop, so it outranks the position: a chest being unlocked in slot 3
    // wins over a ready one in slot 0. Within a state the lowest slot wins.
    for (const Slot::OpenState state : {Slot::Unlocking, Slot::Ready, Slot::Locked}) {
        for (int i = 0; i < int(slots.size()); ++i) {
            const Slot& slot = slots[size_t(i)];
            if (!slot.isHoldingChest() || slot.getChestOpenStateWhenHasChest() != state) continue;
            page.find<ChestHolderSlot>("ChestNode0" + std::to_string(i))->find<ui::Widget>("ForegroundButton")->click();
            return i;
        }
    }
    return MenuChest::none;
}

int getValueFromRange(int low, int high) {
    // Draws a fraction from 0.00 to 1.00 in steps of 0.01 and cuts off the decimals. For 10 to 20,
    // a draw of 55 gives 15.5 and so 15, and only a draw of 100 gives 20.
    return int(float(std::rand() % 101) / 100 * float(high - low) + float(low));
}
