// The contents of chests and packs, and the unlock time and price of chests.

#include <gtest/gtest.h>

#include "NetSystem/connection/NetTimerCenter.h"
#include "core/MultiLanguageUtils.h"
#include "core/Session.h"
#include "economy/GameDataBaseManager.h"
#include "economy/chests/ChestAwardDistributer.h"
#include "economy/chests/ChestHolderSlot.h"
#include "economy/chests/ChestSlotOperations.h"
#include "economy/chests/OpenChestDataManager.h"
#include "economy/chests/OpenChestUtils.h"
#include "economy/rewards/IAPUtils.h"
#include "economy/rewards/ResourceItemDataFactory.h"
#include "kit/Clock.h"
#include "kit/Files.h"
#include "tests/support/Paths.h"
#include "tests/support/ScratchFolder.h"

namespace {

// A small config database: resources, a chest and a pack.
class Rewards : public testing::Test {
protected:
    // Builds the database from scratch for each test, because the test framework makes a new
    // fixture object per test. The tables are written through a local connection first, and the
    // manager then opens the same file by its path.
    Rewards() {
        const std::string file = folder.path + "config.db";
        Sqlite database;
        database.openOrCreate(file);
        // The columns have no declared type, so SQLite keeps numbers as numbers and text as text.
        // The chest row holds traps for the parser: 101 and 109 occur twice, and one piece is a
        // lone x. The second rankPack1 row repeats a pack name with an empty item list.
        EXPECT_TRUE(database.execute(R"(
            CREATE TABLE ResourceInfo(RID, ResType, EquipType, EquipId);
            INSERT INTO ResourceInfo VALUES (101, 1, -1, -1), (102, 2, -1, -1), (103, 7, -1, -1), (106, 12, -1, -1),
                (108, 8, -1, -1), (109, 9, -1, -1), (111, 11, -1, -1), (114, 14, -1, -1), (7, 4, -1, -1),
                (90, 99, -1, -1);
            CREATE TABLE RandCoinDiamond(rankLvl, coin, diamond);
            INSERT INTO RandCoinDiamond VALUES (0, 40, 4), (1, 80, 8);
            CREATE TABLE ChestInfo(RID, rankLevel, chestLevel, rewards, unlockTime, gem);
            INSERT INTO ChestInfo VALUES (7, 0, 2, '101x10_101x150_109x3_109x5_x_102x9_111x1', 60, 30);
            CREATE TABLE IAPPackInfo(packName, items, limitTime, extraRate);
            INSERT INTO IAPPackInfo VALUES ('rankPack1', '103x2_7x5_junk_101x90', 48, 100), ('rankPack1', '', 1, 100);
        )"));
        GameDataBaseManager::getInstance()->openDataBaseWithFullPath(file);
    }
    // Runs before the members are destroyed, so the session ends while the folder object still
    // exists.
    ~Rewards() override { Session::end(); }

    const ScratchFolder folder;
};

}  // namespace

// A chestId left out of a row is 0. Resource 106 gives 40, the coin value stored for rankLvl 0,
// and not its count of 5. Chest 7 gives amount 1 and its own id as chestId. Id 1 has no row in
// ResourceInfo and ends like the unknown kind 90: type None, amount 0.
TEST_F(Rewards, AreCreatedFromResourceIds) {
    const struct {
        int rid, count;
        EN_RESOURCE_TYPE type;
        int amount, chestId = 0;
    } cases[] = {
        {101, 5, EN_RESOURCE_TYPE::Coins, 5},
        {106, 5, EN_RESOURCE_TYPE::Coins, 40},  // the amount of the league, whatever the count
        {7, 5, EN_RESOURCE_TYPE::Chest, 1, 7},
        {114, 5, EN_RESOURCE_TYPE::LevelPass1, 1},
        {90, 5, EN_RESOURCE_TYPE::None, 0},  // an unknown kind
        {1, 5, EN_RESOURCE_TYPE::None, 0},
    };
    for (const auto& [rid, count, type, amount, chestId] : cases) {
        const ResourceItemData item = ResourceItemDataFactory::createModel(rid, count);
        EXPECT_EQ(item.resourceType, type) << rid;
        EXPECT_EQ(item.amount, amount) << rid;
        EXPECT_EQ(item.chestId, chestId) << rid;
    }
}

// Repeated rewards are not added up: the coins are 150 and not 160, and the blue pieces stay at 3
// although 109x5 follows. The lone x is skipped. The table has no row for chest 7 at rankLevel 1,
// so that lookup returns a model whose RID is 0 instead of failing.
TEST_F(Rewards, AreReadFromChests) {
    const ChestInfoModel chest = OpenChestUtils::getChestInfoModel(7, 0);
    EXPECT_EQ(chest.coinNum, 150);
    EXPECT_EQ(chest.equips, (std::map<EN_QUALITY_TYPE, int>{{QUALITY_BLUE, 3}, {QUALITY_ORANGE, 1}}));
    EXPECT_EQ(chest.getChestFileName(), "Riruvudur/ShareRes/res/ChestGold.png");
    EXPECT_EQ(OpenChestUtils::getChestInfoModel(7, 1).RID, 0);
}

// The bonus is a fraction of the pieces: 10 plus half of 10 gives 15.
TEST_F(Rewards, ChestBonusAddsPieces) {
    EXPECT_EQ(ChestAwardDistributer::withBonus(10, 0.5f), 15);
    EXPECT_EQ(ChestAwardDistributer::withBonus(10, 0), 10);
}

// A second initIAP must not append the items again, so the pack still has 3. The piece "junk" is
// dropped, which moves 101x90 to index 2. The limit is stored in hours: 48 becomes 172800 seconds,
// and the later row of the same name with limit 1 does not replace it.
TEST_F(Rewards, AreReadFromPacks) {
    IAPUtils packs;
    packs.initIAP();
    packs.initIAP();
    const IAPPacks* const pack = packs.getPack("rankPack1");
    // This check and the next one stop the test on failure, because the lines below dereference
    // the pack and index its items.
    ASSERT_TRUE(pack);
    ASSERT_EQ(pack->items.size(), 3u);
    EXPECT_EQ(pack->items[1].chestId, 7);
    EXPECT_EQ(pack->items[2].amount, 90);
    EXPECT_EQ(packs.getPackLimitTime("rankPack1"), 48 * 3600);
    EXPECT_EQ(packs.getPack("rankPack2"), nullptr);
}

TEST(ChestSlots, TimeAndPriceCountDown) {
    constexpr int now = 1700000000;
    Session::end();
    Clock::replace([] { return now; });
    using enum UserChestInfoModel::OpenState;
    // The prices fit this rule: round the time left up to minutes, multiply by gem / unlockTime,
    // round down. With 2101 seconds left that is 36 * 10 / 60 = 6, with 2100 seconds 35 * 10 / 60
    // = 5. Without a chest the time is -1 and the price 999.
    const struct {
        bool isUnlocked, hasChest;
        int secondsAgo;  // since the start of the unlocking; -1 for none
        UserChestInfoModel::OpenState state;
        int left, price;
    } cases[] = {
        {false, false, -1, Locked, -1, 999},
        {true, false, -1, Locked, -1, 999},
        {true, true, -1, Locked, 3600, 10},
        {true, true, -5, Unlocking, 3600, 10},  // the server's clock was set back
        {true, true, 1499, Unlocking, 2101, 6},
        {true, true, 1500, Unlocking, 2100, 5},
        {true, true, 3599, Unlocking, 1, 0},  // the price reaches 0
        {true, true, 3600, Ready, 0, 0},
    };
    for (const auto& [isUnlocked, hasChest, secondsAgo, state, left, price] : cases) {
        UserChestInfoModel slot;
        slot.isUnlocked = isUnlocked;
        slot.hasChest = hasChest;
        // A start time of 0 means that unlocking has not begun. As -1 is taken for that, the row
        // with a start in the future uses -5.
        slot.startOpenTime = secondsAgo == -1 ? 0 : now - secondsAgo;
        // In minutes, so the full wait is 3600 seconds.
        slot.chestInfo.unlockTime = 60;
        slot.chestInfo.gem = 10;
        SCOPED_TRACE(testing::Message() << "unlocked " << isUnlocked << ", chest " << hasChest << ", started "
                                        << secondsAgo << " seconds ago");
        EXPECT_EQ(slot.getChestOpenStateWhenHasChest(), state);
        EXPECT_EQ(slot.getLeftedTimeInSecondsToUnlock(), left);
        EXPECT_EQ(slot.openNowNeededDiamonsCount(), price);
    }
    // The clock is shared by the whole process, so the replacement must not outlast this test.
    Clock::replace({});
}

// Half of 2400 is 1200, which is raised to 1800. The result is not capped at the time left: 900
// seconds also give 1800.
TEST(ChestSlots, VideoSkipsHalfTheTimeButAtLeastHalfAnHour) {
    for (const auto& [left, skipped] : {std::pair{7200, 3600}, {2400, 1800}, {900, 1800}}) {
        EXPECT_EQ(ChestSlotOperations::getSecondsForVideo(left), skipped) << left;
    }
}

TEST(ChestSlots, StateDependsOnChestAndSelection) {
    const auto state = [](const UserChestInfoModel& slot, bool isSelected, bool isAnyUnlocking = false) {
        return std::string(ChestHolderSlot::getSlotState(slot, isSelected, isAnyUnlocking));
    };
    UserChestInfoModel slot;
    EXPECT_EQ(state(slot, true), "CLICKED_lockedSlot");
    slot.isUnlocked = true;
    EXPECT_EQ(state(slot, false), "unlockedSlot_noChest");
    slot.hasChest = true;
    slot.chestInfo.unlockTime = 60;
    EXPECT_EQ(state(slot, false, true), "unlockedSlot_hasChest_locked_notFirst");
    EXPECT_EQ(state(slot, true, true), "CLICKED_oneUnlocking_notSelf_slotHasChestLocked");
    EXPECT_EQ(state(slot, true), "CLICKED_noInUnlocking_slotHasChestLocked");
    // An hour of margin on the real clock keeps the slot in the unlocking state. Moving the start
    // back by 3600 seconds then makes the chest ready at once, and from there the selection no
    // longer shows in the name.
    slot.startOpenTime = int(Clock::wall());
    EXPECT_EQ(state(slot, true, true), "CLICKED_unlockedSlot_hasChest_unlocking");
    slot.startOpenTime -= 3600;
    EXPECT_EQ(state(slot, true), "unlockedSlot_hasChest_unlocked");
}

// Minutes are rounded down, so 3599 seconds are 59 and not 60. From 3600 on the text changes to
// hours, with a decimal where needed: 5400 / 3600 = 1.5.
TEST(ChestSlots, UnlockTimeIsFormatted) {
    Files::setPackageRoot(packageFile());
    Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
    MultiLanguageUtils::setCurrentLanguageType(MyLanguageType::Chinese);
    for (const auto& [seconds, text] :
         {std::pair{1800, "30分"}, {3599, "59分"}, {3600, "1小时"}, {5400, "1.5小时"}, {7200, "2小时"}}) {
        EXPECT_EQ(OpenChestDataManager::getTimeStringWithLeftedTimeInSeconds(seconds), text) << seconds;
    }
}
