#include "NetSystem/friends/SnsDataSingleton.h"
#include "social/NetRankDataMgr.h"
#include "tests/net/Online.h"

namespace {

class Leaderboards : public Online {
protected:
    Leaderboards() {
        startSession();
        SnsDataSingleton::reqApplyFriendData();  // as after every sign-in
        ranks().init_network(note("there"));
        playUntil([this] { return heard == "there "; });
    }
    static NetRankDataMgr& ranks() { return *NetRankDataMgr::getInstance(); }
};

}  // namespace

TEST_F(Leaderboards, APeriodPaysOnce) {
    add("PvpLeague_3", "CoinsNum", 20000, note("won"));
    playUntil([this] { return ranks().isNetRankChanged(); });
    EXPECT_EQ(ranks().getNewestNetRankInfo().netRank, 0);
    server->endSeason();
    playUntil([this] { return ranks().shouldShowNetRankSummary(); });

    const int before = balance("CoinsNum");
    server->refuseNext("2022", 402);
    ranks().takeNetRankSummary();
    EXPECT_FALSE(ranks().shouldShowNetRankSummary()) << "it could be taken twice";
    playUntil([this] { return ranks().shouldShowNetRankSummary(); }, "YES");
    EXPECT_EQ(balance("CoinsNum"), before);

    ranks().takeNetRankSummary();
    playUntil([this] { return ranks().getLevel() == 1; }, "YES");
    seconds(1);
    EXPECT_FALSE(ranks().shouldShowNetRankSummary());
    EXPECT_GT(balance("CoinsNum"), before);
    EXPECT_GT(ranks().getLeftSeconds(), 0);
}
