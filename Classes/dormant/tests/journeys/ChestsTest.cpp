/*
 * Checks which chest slot the menu selects by itself: none while the slots are empty, the first
 * when two are filled, and the one being unlocked once there is one.
 */
#include "dormant/economy/Chests.h"
#include "dormant/tests/journeys/Dormant.h"
#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"

TEST_F(Dormant, ChestBeingUnlockedIsSelectedFirst) {
    const RefPtr<MenuChest> page = MenuChest::create();
    Director::In().replaceScene(createScene(page));
    waitSeconds(1);
    EXPECT_EQ(selectDefaultChestSlot(*page), MenuChest::none);
    for (const int chest : {1, 2}) {
        OpenChestDataManager::getInstance()->insertChestInfoModelIntoChestSlot_network(chest, 0, logCallback("won"));
    }
    // The chests arrive through callbacks, so both must have answered before the page is asked
    // again.
    waitUntil([this] { return callbackLog == "won won "; });
    waitSeconds(2);
    EXPECT_EQ(selectDefaultChestSlot(*page), 0);
    page->clickedBlankArea();
    ChestSlotOperations::startToUnlockChest_network(1, [](bool) {});
    waitSeconds(1);
    EXPECT_EQ(selectDefaultChestSlot(*page), 1);
    EXPECT_TRUE(findVisible("Button_OpenNowVideo"));
}
