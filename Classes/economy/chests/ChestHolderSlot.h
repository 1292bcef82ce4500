#pragma once

#include <string>

#include "economy/chests/ChestInfoModel.h"
#include "ui/base/CsbNode.h"
#include "ui/base/LoadEffect.h"
#include "ui/dialogs/Tips.h"

// One slot of the chest row, with the chest that lies there.
class ChestHolderSlot : public CsbNode_abstract {
public:
    // What it shows: the animation of this name. The panel above the row has one for each selected state.
    static const char* getSlotState(const UserChestInfoModel& slot, bool isSelected, bool isAnyUnlocking);

    void initAfterLoadFromCsb();
    void refresh(const UserChestInfoModel& slot, const std::string& state);
    void setForSale(bool on);
    void setClickToUnlockVisible(bool shown);

    // Its new chest falls from above.
    void playArrival();
    // Tells a newcomer what to do with his first chest, for some seconds.
    void showClickUnlockTips();
    void closeTips();

private:
    void putChest(const std::string& file);
    void showTime(const UserChestInfoModel& slot);

    std::string state, chestFile;
    RefPtr<LoadEffect> chest;
    WeakPtr<Tips> tips;
};
