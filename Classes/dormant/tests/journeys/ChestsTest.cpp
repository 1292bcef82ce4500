#include "dormant/economy/Chests.h"
#include "dormant/tests/journeys/Dormant.h"
#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"

TEST_F(Dormant, ChestBeingUnlockedIsSelectedFirst) {
    const RefPtr<MenuChest> page = MenuChest::create();
    Director::In().replaceScene(createScene(page));
    seconds(1);
    EXPECT_EQ(selectDefaultChestSlot(*page), MenuChest::none);
    for (const int chest : {1, 2}) {
        OpenChestDataManager::getInstance()->insertChestInfoModelIntoChestSlot_network(chest, 0, note("won"));
    }
    playUntil([this] { return heard == "won won "; });
    seconds(2);
    EXPECT_EQ(selectDefaultChestSlot(*page), 0);
    page->clickedBlankArea();
    ChestSlotOperations::startToUnlockChest_network(1, [](bool) {});
    seconds(1);
    EXPECT_EQ(selectDefaultChestSlot(*page), 1);
    EXPECT_TRUE(see("Button_OpenNowVideo"));
}
