// Chests, purchases and rewards, with the player's data on the server.

#include <random>

#include "NetSystem/connection/Batch.h"
#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/equip/EquipDataManager.h"
#include "economy/rewards/ResourceDisplayLayer.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "engine/loop/Director.h"
#include "tests/net/ClientServerTest.h"

namespace {

// Starts a full session before each test, with the tutorial finished and both stored values and
// equipment loaded.
class Chests : public ClientServerTest {
protected:
    Chests() { startSession(); }

    // Waits until the log is exactly this text, so the order of the callbacks counts too, and taps
    // a visible "YES" meanwhile. The log is cleared afterwards, so the next expectation starts
    // from nothing.
    void expectCallbacks(const std::string& all) {
        waitUntil([&] { return callbackLog == all; }, "YES");
        callbackLog = "";
    }

    static OpenChestDataManager& chests() { return *OpenChestDataManager::getInstance(); }
    // Refers to the manager's own entry, so it shows later changes. Copy what must outlast them.
    // An index outside the slots throws, a negative one too, as it becomes a huge size_t.
    static UserChestInfoModel& slot(int holderId) {
        return chests().getUserChestInfoModelsVector().at(size_t(holderId));
    }
};

// Keeps what the timer has shown last: the remaining time, or "ready" once it has finished.
class Countdown : public OpenChestTimerProtocol {
public:
    void refreshWithTimerString(const std::string& time) override { shown = time; }
    void unlockChestWithTimerFinished() override { shown = "ready"; }

    std::string shown;
};

}  // namespace

TEST_F(Chests, UnaffordablePurchaseGrantsNothing) {
    const int coins = balance("CoinsNum"), before = stored(key::energyDrink);
    GameDataBaseManager* const wallet = GameDataBaseManager::getInstance();
    const auto buyDrinks = [&](int price, const std::string& name) {
        // The batch lasts until the end of the lambda and joins both changes. Without it the
        // drinks, which are granted first, would be kept even if the payment is refused.
        const Batch batch(name, logCallback(name));
        ResourceItemDataFactory::createModel_enduranceDrink(5).distribute();
        wallet->addCoin_network(-price, name, nullptr);
    };
    buyDrinks(coins + 1, "unaffordable");
    // Checked without running a step: the refusal comes at once and needs no reply from the
    // server.
    EXPECT_EQ(callbackLog, "unaffordable! ");
    // Two purchases at once, and coins for one of them.
    buyDrinks(coins / 2 + 1, "first");
    // The first payment is still pending but already counts. With 500 coins each purchase costs
    // 251, so 249 are left and the second is refused before the first is confirmed.
    buyDrinks(coins / 2 + 1, "second");
    EXPECT_EQ(callbackLog, "unaffordable! second! ");
    expectCallbacks("unaffordable! second! first ");
    EXPECT_EQ(stored(key::energyDrink), before + 5);
    EXPECT_EQ(balance("CoinsNum"), coins - coins / 2 - 1);
    ResourceItemDataFactory::createModel_enduranceDrink(1)
        .distribute();  // adds to the confirmed value, not to the refused one
    // The new session loads everything from the server again, so this shows what was really
    // stored: 5 bought drinks and 1 granted.
    restartSession();
    EXPECT_EQ(stored(key::energyDrink), before + 6);
}

TEST_F(Chests, BatchGrantsSeveralRewards) {
    const int coins = balance("CoinsNum"), diamonds = balance("DiamondsNum"), drinksBefore = stored(key::energyDrink);
    {
        using Factory = ResourceItemDataFactory;
        // Its callback comes after the enclosing block has ended, so the wait has to stand outside
        // the block.
        const Batch batch("gift", logCallback("gift"));
        for (const ResourceItemData& item :
             {Factory::createModel_coins(10), Factory::createModel_coins(5), Factory::createModel_enduranceDrink(2),
              Factory::createModel_enduranceDrink(1), Factory::createModel_ticket(4),
              Factory::createModel_snsPkScore(9), Factory::createModel_equips(3, 0, EQUIP_RACKET, 2),
              Factory::createModel_equips(4, 0, EQUIP_RACKET, 2), ResourceItemData{EN_RESOURCE_TYPE::LevelPass2, 1}}) {
            // Rewards of the same kind must add up within one batch and not overwrite each other:
            // 10 and 5 coins make 15, 2 and 1 drinks make 3, and 3 and 4 pieces make 7.
            item.distribute();
        }
        // The second argument doubles the reward, so 30 diamonds arrive as 60.
        Factory::createModel_diamonds(30).distribute(nullptr, true);
    }
    expectCallbacks("gift ");
    restartSession();
    EXPECT_EQ(balance("CoinsNum"), coins + 15);
    EXPECT_EQ(balance("DiamondsNum"), diamonds + 60);
    EXPECT_EQ(stored(key::energyDrink), drinksBefore + 3);
    EXPECT_EQ(stored(key::boughtCupTickets), 4);
    EXPECT_EQ(stored(key::pkScore), 0);  // not granted by distribute()
    EXPECT_EQ(stored(key::passType), 4);
    EXPECT_EQ(EquipDataManager::getInstance()->getEquipPtr(EQUIP_RACKET, 2)->pieces, 7);
}

TEST_F(Chests, DoublingRewardsExcludesChests) {
    const int coins = balance("CoinsNum");
    const RefPtr<ResourceDisplayLayer> result = ResourceDisplayLayer::create();
    Director::In().getRunningScene()->addChild(result);
    result->displayResource({ResourceItemDataFactory::createModel_coins(100),
                             ResourceItemDataFactory::createModel_chest(1),
                             ResourceItemDataFactory::createModel_equips(5, 0, EQUIP_RACKET, 2)});
    waitFor("ClickToContinue");
    // Showing the rewards grants nothing here; doubling grants the shown amounts once more. The
    // balance therefore rises by 100 while the label reads +200, and 5 pieces are added while
    // their label reads +10.
    result->doubleReward(logCallback("doubled"));
    expectCallbacks("doubled ");
    EXPECT_EQ(balance("CoinsNum"), coins + 100);
    EXPECT_EQ(countPieces(), 5);
    EXPECT_EQ(text("num"), "+200");
    EXPECT_EQ(text("equipNumText"), "+10");
    waitSeconds(2);
    EXPECT_EQ(text("equipProgressText"), "10/2");
}

TEST_F(Chests, ChestIsWonUnlockedAndOpened) {
    chests().insertChestInfoModelIntoChestSlot_network(1, 0, logCallback("won"));
    expectCallbacks("won ");
    EXPECT_TRUE(slot(0).isNew);
    // Both calls are refused at once: the chest in slot 0 isn't unlocked yet, and slot 1 has no
    // chest.
    ChestSlotOperations::openChest_network(0, logCallback("early"));
    ChestSlotOperations::startToUnlockChest_network(1, logCallback("empty"));
    const int startTime = int(now);
    server->dropReplies(1);  // the game gets the answer only after a retry
    ChestSlotOperations::startToUnlockChest_network(0, logCallback("unlocking"));
    // Refused because the first request is still on its way, so "twice!" is logged before
    // "unlocking".
    ChestSlotOperations::startToUnlockChest_network(0, logCallback("twice"));
    expectCallbacks("early! empty! twice! unlocking ");
    // Start time and test clock are both in seconds. One second of tolerance covers the rounding
    // and the steps in between.
    EXPECT_NEAR(slot(0).startOpenTime, startTime, 1);

    Countdown countdown;
    chests().getTimer().addDelegate(&countdown);
    {
        // Is destroyed before the next step, so the timer must have forgotten it by then, or it
        // would call a dead object.
        Countdown removed;
        chests().getTimer().addDelegate(&removed);
    }
    waitSeconds(3);
    // The chest takes ten minutes, of which about three seconds have passed. The last digit is
    // left out because it depends on the exact step.
    EXPECT_EQ(countdown.shown.substr(0, 7), "00:09:5");
    skipTime(600);
    EXPECT_EQ(countdown.shown, "ready");

    // A copy, because opening the chest empties the slot.
    const ChestInfoModel chest = slot(0).chestInfo;
    const int coins = balance("CoinsNum");
    ChestSlotOperations::openChest_network(0, logCallback("opened"));
    ChestSlotOperations::openChest_network(0, logCallback("twice"));
    expectCallbacks("twice! opened ");
    EXPECT_EQ(balance("CoinsNum"), coins + chest.coinNum);
    EXPECT_EQ(countPieces(), chest.equips.at(QUALITY_GREEN));
    EXPECT_TRUE(slot(0).isUnlockedSlotYetNoChest());
    // The slot stays usable after its chest is gone, in the running game and, as the checks after
    // the restart show, on the server.
    restartSession();
    EXPECT_EQ(countPieces(), chest.equips.at(QUALITY_GREEN));
    EXPECT_TRUE(slot(0).isUnlockedSlotYetNoChest());
}

TEST_F(Chests, SimultaneousChestsGetSeparateSlots) {
    chests().insertChestInfoModelIntoChestSlot_network(1, 0, logCallback("first"));
    // Sent before the first request is answered, so the slot chosen for that one must already
    // count as taken.
    chests().insertChestInfoModelIntoChestSlot_network(2, 0, logCallback("second"));
    expectCallbacks("first second ");
    EXPECT_EQ(slot(0).chestId, 1);
    EXPECT_EQ(slot(1).chestId, 2);
}

TEST_F(Chests, SlotIsBoughtOnce) {
    ChestSlotOperations::unlockChestSlot_network(3, logCallback("too expensive"));
    // Costs all the diamonds. The repeated purchase is refused while this one is pending, so the
    // slot is paid for only once.
    ChestSlotOperations::unlockChestSlot_network(2, logCallback("bought"));
    ChestSlotOperations::unlockChestSlot_network(2, logCallback("twice"));
    expectCallbacks("too expensive! twice! bought ");
    EXPECT_EQ(balance("DiamondsNum"), 0);
    EXPECT_TRUE(slot(2).isUnlocked);
    restartSession();
    EXPECT_TRUE(slot(2).isUnlocked);
    EXPECT_FALSE(slot(3).isUnlocked);
}

// Despite disconnects and restarts, a player who has paid gets the contents once, and the chest is gone.
TEST_F(Chests, OpeningIsAtomic) {
    // A fixed seed gives the same sequence of numbers in each run. The standard defines the output
    // of this generator, and the plain remainder keeps it independent of the library's
    // distributions.
    std::mt19937 random(20231115);
    const auto chance = [&](int in) { return random() % in == 0; };
    // Starting without coins makes the balance a counter of opened chests, since no other coins
    // are added in this test.
    server->setProfile(player, R"({"DiamondsNum":100000,"CoinsNum":0})");
    restartSession();
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(3, 0);
    const int pieces = chest.equips.at(QUALITY_BLUE) + chest.equips.at(QUALITY_PURPLE);
    for (int i = 0; i < 100; ++i) {
        if (!slot(0).hasChest) chests().insertChestInfoModelIntoChestSlot_network(3, 0, nullptr);
        if (chance(3)) server->disconnect(player);
        if (chance(5)) server->dropReplies(1 + int(random() % 3));
        // The new server uses the same folder, so it continues with the data of the old one.
        if (chance(10)) startServer();
        runSteps(int(random() % 10));
        // The result is ignored, because a lost connection can leave it open whether the server
        // has carried out the request.
        ChestSlotOperations::openNowWithDiamonds_network(0, [](bool) {});
        runSteps(int(random() % 10));
        // Compares only after a restart, in about one of eight rounds, because requests may still
        // be in flight in the others.
        if (!chance(8)) continue;
        restartSession();
        // The coins tell how many chests were opened, and the rest must match. With 40 coins a
        // chest, a balance of 120 means 3 openings, so 3 prices must be paid and 3 sets of pieces
        // owned. A remainder would mean a partial grant.
        const int opened = balance("CoinsNum") / chest.coinNum;
        EXPECT_EQ(balance("CoinsNum"), opened * chest.coinNum);
        EXPECT_EQ(balance("DiamondsNum"), 100000 - opened * chest.gem);
        EXPECT_EQ(countPieces(), opened * pieces);
    }
    // At least two chests must have been opened, or the checks above would have proved little.
    EXPECT_GT(balance("CoinsNum"), chest.coinNum);
}
