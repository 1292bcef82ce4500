#pragma once

#include <string>

#include "economy/chests/ChestInfoModel.h"
#include "ui/base/CsbNode.h"

// Tells more of the selected slot: what its chest holds, how long it takes and what it costs. Its buttons are the chest
// page's.
class ChestDetailsInfo : public CsbNode_abstract {
public:
    void initAfterLoadFromCsb();
    // The state is that of the slot.
    void refreshUiWithUserChestInfoModel(const UserChestInfoModel& slot, const std::string& state);
    // Pops up, its tip in the middle of the slot.
    void open(const Node& slotNode, bool hasChest);
    void close();

    // One icon for each quality that the chest holds, side by side in the middle of the row.
    static void showPieces(Node& row, const ChestInfoModel& chest);

private:
    void refreshWithModel(const UserChestInfoModel& slot);
    void showTime(const UserChestInfoModel& slot);

    float home = 0;  // of the tip, in the middle of the row
    std::string shown;
};
