// Offline rewards, and the prizes of the lucky wheels.

#include <gtest/gtest.h>

#include <algorithm>

#include "core/tables/Tables.h"
#include "gifts/LotteryTurntable2023Layer.h"
#include "gifts/OfflineDataSingleton.h"

namespace {

using Item = OfflineSearch::Item;

std::shared_ptr<Item> item(int rid, int rate, int costSeconds, int group) {
    const auto made = std::make_shared<Item>();
    made->itemType = rid;
    made->rate = rate;
    made->costSeconds = costSeconds;
    made->group = group;
    return made;
}

// Fills only the fields that the prize tests vary, with a single item in the goods list.
std::shared_ptr<cfg::LuckTurntable2023> poolRow(int prizeType, int ownerOnly, int rid) {
    const auto row = std::make_shared<cfg::LuckTurntable2023>();
    row->prizeType = prizeType;
    row->ownerOnly = ownerOnly;
    row->goodsList = {std::make_shared<cfg::bd::goods>()};
    row->goodsList[0]->rid = rid;
    return row;
}

// Gives one piece per find, so the amounts below equal the number of finds.
std::pair<int, int> makeReward(const Item& item) { return {item.itemType, 1}; }

}  // namespace

TEST(OfflineRewards, SurviveConversionToText) {
    const OfflineRewards rewards = {{101, 350}, {2005, 3}};
    EXPECT_EQ(toText(rewards), "|101,350||2005,3|");
    EXPECT_EQ(offlineRewardsFromText("|101,350||2005,3|"), rewards);
    // A pair without a comma is dropped, a missing amount is read as 0, and text outside the bars
    // is ignored.
    EXPECT_EQ(offlineRewardsFromText("|101||7,|x"), (OfflineRewards{{7, 0}}));
    EXPECT_TRUE(offlineRewardsFromText("").empty());
}

TEST(OfflineSearch, StopsWhenTheTimeIsSpent) {
    OfflineSearch search{.secondsLeft = 1000, .maxKinds = 9};
    // One item from each group costs 90 + 10 = 100 seconds, so 1000 seconds allow ten rounds. The
    // second run has no time left and must not add to the seconds spent.
    search.run({item(1, 50, 90, 0), item(2, 0, 10, 1)}, makeReward);
    EXPECT_EQ(search.found, (OfflineRewards{{1, 10}, {2, 10}}));  // the search alternates between groups
    EXPECT_EQ(search.secondsSpent, 1000);
    search.run({item(1, 50, 90, 0)}, makeReward);
    EXPECT_EQ(search.secondsSpent, 1000);
}

TEST(OfflineSearch, PicksTheNearestRate) {
    // Of the draws from 0 to 99, those up to 19 are nearest to rate 10, and 20 is a tie.
    OfflineSearch search{.secondsLeft = 9000, .maxKinds = 9};
    search.run({item(1, 10, 1, 0), item(2, 30, 1, 0)}, makeReward);
    // A new search draws the same sequence, so the finds can be counted in advance. A draw of 20
    // is not counted as low, so the tie goes to rate 30.
    OfflineSearch sameDraws;
    int low = 0;
    for (int i = 0; i < 9000; ++i) low += sameDraws.draw() < 20;
    ASSERT_EQ(search.found.size(), 2u);
    for (const auto& [rid, amount] : search.found) EXPECT_EQ(amount, rid == 1 ? low : 9000 - low);
}

TEST(OfflineSearch, EndsEvenIfTheListIsFullOrItemsCostNoTime) {
    OfflineSearch full{.found = {{7, 1}}, .secondsLeft = 100, .maxKinds = 1};
    full.run({item(1, 0, 10, 0)}, makeReward);  // there is no room for another kind
    EXPECT_EQ(full.found, (OfflineRewards{{7, 1}}));
    OfflineSearch free{.secondsLeft = 100, .maxKinds = 1};
    // Time never runs out when items cost nothing, so the search stops after 10000 finds. An empty
    // list must end at once as well.
    free.run({item(1, 0, 0, 0)}, makeReward);
    EXPECT_EQ(free.found, (OfflineRewards{{1, 10000}}));
    free.run({}, makeReward);
}

TEST(Turntable, RacketsOfTheDayIncludeOwnedOnes) {
    using Rids = std::vector<int>;
    // Owned rackets that are not yet on the wheel replace prizes from index 3 on, and at most
    // three of them fit: with four owned, index 6 still holds 7. A list as short as two prizes
    // stays unchanged.
    const Rids prizes = {1, 2, 3, 4, 5, 6, 7, 8};
    EXPECT_EQ(makeDayRacketData(prizes, {}), prizes);
    EXPECT_EQ(makeDayRacketData(prizes, {2}), prizes);  // already among the first three
    EXPECT_EQ(makeDayRacketData(prizes, {2, 50}), (Rids{1, 2, 3, 50, 5, 6, 7, 8}));
    const Rids many = makeDayRacketData(prizes, {50, 51, 52, 53});
    // Which three of the four are taken is left open, so only the range of ids is checked.
    EXPECT_TRUE(std::all_of(many.begin() + 3, many.begin() + 6, [](int rid) { return rid >= 50; }));
    EXPECT_EQ(many[6], 7);
    EXPECT_EQ(makeDayRacketData({1, 2}, {50}), (Rids{1, 2}));
}

TEST(Turntable, SomeMainPrizesNeedAnOwnedRacket) {
    // The arguments are prizeType, ownerOnly and rid. Prize 7 is offered once despite two rows, 9
    // and 10 only to owners, and 8 not even to its owner. In the result 10 comes before 9,
    // although its row is later.
    const PoolRows rows = {poolRow(2, 0, 7), poolRow(0, 0, 8), poolRow(2, 0, 7), poolRow(0, 1, 9), poolRow(2, 1, 10)};
    EXPECT_EQ(getOfferedPrizes(rows, {}), (std::vector{7}));
    EXPECT_EQ(getOfferedPrizes(rows, {10, 8, 7, 9}), (std::vector{7, 10, 9}));
}

TEST(Turntable, DrawnSlotStopsAtTheTop) {
    for (int slot = 0; slot < 10; ++slot) {
        const float angle = TurntableWheel::getAngle(slot, 10) + 36 * float(slot);  // the slots are 36 degrees apart
        // The remainder is taken to the nearest multiple of 360, so an angle slightly below a full
        // turn gives a value near 0 and not near 360.
        EXPECT_FLOAT_EQ(std::remainder(angle, 360.0f), 0) << slot;
    }
}
