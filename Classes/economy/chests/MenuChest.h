#pragma once

#include <array>

#include "economy/chests/ChestDetailsInfo.h"
#include "economy/chests/ChestHolderSlot.h"
#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/OpenChestTimer.h"

// The chest slots of the main menu. A tap on a slot opens its chest if that is ready, or else a panel with details.
class MenuChest : public CsbLayer_abstract, private OpenChestTimerProtocol {
public:
    static RefPtr<MenuChest> create() { return make<MenuChest>(); }
    bool init() override;

    static constexpr int none = -1;  // no slot is selected
    void clickedBlankArea() { select(none); }

private:
    using Operation = void (*)(int holderId, ChestSlotOperations::Done done);

    void bindSlot(int holderId);
    void bindPanel();
    void clickedChestSlot(int holderId);
    void select(int holderId);
    void run(Operation operation, int holderId);
    void refresh();
    static bool isForSale(int holderId);
    void showNewChests();
    void makeFirstLockedChestPopTips();

    void refreshWithTimerString(const std::string&) override { refresh(); }
    void unlockChestWithTimerFinished() override { refresh(); }

    std::array<ChestHolderSlot*, 5> slots{};
    ChestDetailsInfo* panel = nullptr;
    int selected = none;
};
