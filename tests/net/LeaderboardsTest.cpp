/*
 * Plays one league season from the first win to the paid reward. The fixture signs in and loads
 * the ranking; the test then ends the season on the server and claims the reward twice, with the
 * first claim refused.
 */
#include "NetSystem/friends/SnsDataSingleton.h"
#include "social/NetRankDataMgr.h"
#include "tests/net/ClientServerTest.h"

namespace {

class Leaderboards : public ClientServerTest {
protected:
    Leaderboards() {
        startSession();
        SnsDataSingleton::reqApplyFriendData();  // as after every sign-in
        ranks().init_network(logCallback("ready"));
        waitUntil([this] { return callbackLog == "ready "; });
    }
    static NetRankDataMgr& ranks() { return *NetRankDataMgr::getInstance(); }
};

}  // namespace

TEST_F(Leaderboards, SeasonRewardIsPaidOnce) {
    addCurrency("PvpLeague_3", "CoinsNum", 20000, logCallback("won"));
    waitUntil([this] { return ranks().isNetRankChanged(); });
    EXPECT_EQ(ranks().getNewestNetRankInfo().netRank, 0);
    server->endSeason();
    waitUntil([this] { return ranks().shouldShowNetRankSummary(); });

    const int before = balance("CoinsNum");
    // The refusal must bring the summary back and leave the balance alone, so that the player can
    // claim again.
    server->refuseNext(command::confirmSummary, result::unavailable);
    ranks().takeNetRankSummary();
    EXPECT_FALSE(ranks().shouldShowNetRankSummary()) << "the reward could be claimed twice";
    waitUntil([this] { return ranks().shouldShowNetRankSummary(); }, "YES");
    EXPECT_EQ(balance("CoinsNum"), before);

    ranks().takeNetRankSummary();
    waitUntil([this] { return ranks().getLevel() == 1; }, "YES");
    // Leaves time for a late reply that would show the summary again.
    waitSeconds(1);
    EXPECT_FALSE(ranks().shouldShowNetRankSummary());
    EXPECT_GT(balance("CoinsNum"), before);
    EXPECT_GT(ranks().getLeftSeconds(), 0);
}
