#pragma once

#include <string>

#include "economy/chests/ChestInfoModel.h"
#include "ui/base/CsbNode.h"

// The details panel of the selected slot, such as the contents of its chest. MenuChest handles the buttons.
class ChestDetailsInfo : public CsbNode_abstract {
public:
    void initAfterLoadFromCsb();
    // `state` comes from ChestHolderSlot::getSlotState.
    void refreshUiWithUserChestInfoModel(const UserChestInfoModel& slot, const std::string& state);
    // Opens the panel with its arrow at the slot.
    void open(const Node& slotNode, bool hasChest);
    void close();

    // Fills the row with an icon and a piece count for each quality in the chest, centred.
    static void showPieces(Node& row, const ChestInfoModel& chest);

private:
    void refreshWithModel(const UserChestInfoModel& slot);
    void showTime(const UserChestInfoModel& slot);

    float centredArrowX = 0;
    std::string shownState;
};
