#pragma once

#include <string>

#include "economy/chests/ChestInfoModel.h"
#include "ui/base/CsbNode.h"
#include "ui/base/LoadEffect.h"
#include "ui/dialogs/Tips.h"

// A slot of the chest row, and the chest in it.
class ChestHolderSlot : public CsbNode_abstract {
public:
    // The name of the animation for the slot's state. ChestDetailsInfo plays the same one for the selected slot.
    static const char* getSlotState(const UserChestInfoModel& slot, bool isSelected, bool isAnyUnlocking);

    void initAfterLoadFromCsb();
    void refresh(const UserChestInfoModel& slot, const std::string& state);
    void setForSale(bool on);
    void setClickToUnlockVisible(bool shown);

    // Plays the drop animation of a new chest.
    void playArrival();
    // Shows the hint for the first chest, "tap to unlock", for some seconds.
    void showClickUnlockTips();
    void closeTips();

private:
    void showChest(const std::string& file);
    void showTime(const UserChestInfoModel& slot);

    std::string state, chestFile;
    RefPtr<LoadEffect> chest;
    WeakPtr<Tips> tips;
};
