// The chests of the main menu.

#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"
#include "engine/loop/Director.h"
#include "tests/journeys/WholeGame.h"

namespace {

class ChestPage : public WholeGame {
protected:
    // Empties the log first, so that it holds exactly "won " afterwards. Later callbacks append to
    // it, which is why tests that go on compare with strings such as "won unlocking ".
    void winChest(int chestId) {
        callbackLog = "";
        OpenChestDataManager::getInstance()->insertChestInfoModelIntoChestSlot_network(chestId, 0, logCallback("won"));
        waitUntil([this] { return callbackLog == "won "; });
        waitSeconds(2);
    }
    void tapAndWait(const std::string& name) {
        tap(name);
        waitSeconds(1);
    }
};

}  // namespace

TEST_F(ChestPage, ChestIsUnlockedAndOpened) {
    enterGame();
    waitSeconds(1);
    tapAndWait("ChestNode00");
    saveScreenshot("chests-none");
    pressKey(KeyBack);  // closes the panel, not the game
    waitSeconds(1);
    EXPECT_FALSE(findVisible("bgBlack"));

    winChest(1);
    saveScreenshot("chests-first");
    EXPECT_TRUE(findVisible("TipsText"));
    tapAndWait("ChestNode00");
    saveScreenshot("chests-locked");
    // Remembered while the button can still be found. The tap after the back key must do nothing:
    // further down, the same button has to be there for a regular tap.
    const Vec2 unlock = middleOf("Button_Unlock");
    pressKey(KeyBack);
    tap(unlock);  // while the panel closes
    waitSeconds(1);
    tapAndWait("ChestNode00");
    tapAndWait("Button_Unlock");
    winChest(2);
    // The first chest is still being unlocked, so the second must not offer to start, neither in
    // the menu nor in its panel.
    EXPECT_FALSE(findVisible("ClickToUnlockNode"));
    tapAndWait("ChestNode01");
    saveScreenshot("chests-busy");
    EXPECT_FALSE(findVisible("Button_Unlock"));

    // An open panel updates its buttons when the chest is ready.
    skipTime(8 * 3600);
    EXPECT_TRUE(findVisible("Button_Unlock"));
    pressKey(KeyBack);
    waitSeconds(1);
    saveScreenshot("chests-ready");
    const int coins = balance("CoinsNum");
    // The second tap comes without a pause and must not open the chest again: the balance rises by
    // 100 once.
    tap("ChestNode00");
    tap("ChestNode00");
    waitFor("ClickToContinue");
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
    tapAndWait("clickPanel");
    EXPECT_FALSE(findVisible("OpenButton"));
}

TEST_F(ChestPage, VideoHalvesTheUnlockTime) {
    enterGame();
    winChest(2);
    ChestSlotOperations::startToUnlockChest_network(0, logCallback("unlocking"));
    waitUntil([this] { return callbackLog == "won unlocking "; });
    ChestSlotOperations::openNowWithWatchVideo(0, logCallback("sooner"));
    waitUntil([this] { return callbackLog == "won unlocking sooner "; });
    // Half of two hours is 3600 seconds. The tolerance of 10 covers the time that passes while the
    // callbacks are awaited.
    const int left = OpenChestDataManager::getInstance()->getUnlockingModel()->getLeftedTimeInSecondsToUnlock();
    EXPECT_NEAR(left, 3600, 10);
}

TEST_F(ChestPage, SlotsAreBoughtInOrder) {
    enterGame();
    // Enough for one slot but not for two: the first purchase leaves 149 - 50 = 99, which doesn't
    // pay for the next. The game is entered again to load the new balance.
    server->setProfile(player, R"({"DiamondsNum":149})");
    reenterGame();
    waitSeconds(1);
    const auto buy = [this](const std::string& slot) {
        tapAndWait(slot);
        // A slot out of turn may offer no button, and a purchase may close the panel. Both are
        // checked first, since the back key without a panel would go to the menu itself.
        if (findVisible("Button_UnlockSlot")) tapAndWait("Button_UnlockSlot");
        if (findVisible("bgBlack")) pressKey(KeyBack);
        waitSeconds(0.5f);
        return balance("DiamondsNum");
    };
    EXPECT_EQ(buy("ChestNode04"), 149);
    EXPECT_EQ(buy("ChestNode02"), 99);
    EXPECT_EQ(buy("ChestNode03"), 99);  // too expensive
}
