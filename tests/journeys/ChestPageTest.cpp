// The chests of the main menu.

#include "economy/chests/MenuChest.h"
#include "economy/chests/OpenChestDataManager.h"
#include "engine/loop/Director.h"
#include "tests/journeys/WholeGame.h"

namespace {

class ChestPage : public WholeGame {
protected:
    void win(int chestId) {
        heard = "";
        OpenChestDataManager::getInstance()->insertChestInfoModelIntoChestSlot_network(chestId, 0, note("won"));
        playUntil([this] { return heard == "won "; });
        seconds(2);
    }
    void tapAndWait(const std::string& name) {
        tap(name);
        seconds(1);
    }
};

}  // namespace

TEST_F(ChestPage, LeadsFromTheFirstChestToItsRewards) {
    enterGame();
    seconds(1);
    tapAndWait("ChestNode00");
    picture("chests-none");
    press(KeyBack);  // closes the panel, not the game
    seconds(1);
    EXPECT_FALSE(see("bgBlack"));

    win(1);
    picture("chests-first");
    EXPECT_TRUE(see("TipsText"));
    tapAndWait("ChestNode00");
    picture("chests-locked");
    const Vec2 unlock = middleOf("Button_Unlock");
    press(KeyBack);
    tap(unlock);  // while the panel closes
    seconds(1);
    tapAndWait("ChestNode00");
    tapAndWait("Button_Unlock");
    win(2);
    EXPECT_FALSE(see("ClickToUnlockNode"));
    tapAndWait("ChestNode01");
    picture("chests-busy");
    EXPECT_FALSE(see("Button_Unlock"));

    // The panel of a chest stays open while time passes, and updates its buttons.
    pass(8 * 3600);
    EXPECT_TRUE(see("Button_Unlock"));
    press(KeyBack);
    seconds(1);
    picture("chests-ready");
    const int coins = balance("CoinsNum");
    tap("ChestNode00");
    tap("ChestNode00");
    waitFor("ClickToContinue");
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
    tapAndWait("clickPanel");
    EXPECT_FALSE(see("OpenButton"));
}

TEST_F(ChestPage, SellsItsSlotsInTheirOrder) {
    enterGame();
    server->setProfile(player, R"({"DiamondsNum":149})");
    enterAgain();
    seconds(1);
    const auto buy = [this](const std::string& slot) {
        tapAndWait(slot);
        if (see("Button_UnlockSlot")) tapAndWait("Button_UnlockSlot");
        if (see("bgBlack")) press(KeyBack);
        seconds(0.5f);
        return balance("DiamondsNum");
    };
    EXPECT_EQ(buy("ChestNode04"), 149);
    EXPECT_EQ(buy("ChestNode02"), 99);
    EXPECT_EQ(buy("ChestNode03"), 99);  // too expensive
}
