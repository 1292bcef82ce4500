// What leagues and events keep on the server.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Global.h"
#include "menu/SystemOpenConditionMgr.h"
#include "modes/league/League2021Layer.h"
#include "simulation/control/CharacterData.h"
#include "tests/net/Online.h"

namespace {

class Modes : public Online {
protected:
    Modes() { startSession(); }

    Value kept(const std::string& key) { return UserDefaultNetDataCenter::getInstance()->getDataForKey(key); }
    void again() {
        restartGame();
        startSession();
    }
};

}  // namespace

TEST_F(Modes, TrophiesOpenTheNextLeague) {
    Global::In().initPlayerData();
    EXPECT_EQ(League2021Layer::getTrophyCnt(true), 20);
    for (int i = 0; i < 5; ++i) League2021Layer::changeTrophy(20, nullptr);  // one after another, all on their way
    EXPECT_EQ(League2021Layer::getRankLevel(), 0);
    EXPECT_FALSE(SystemOpenConditionMgr::isOpenedByRank_StorySystem());

    League2021Layer::changeTrophy(0, note("saved"));
    playUntil([this] { return heard == "saved saved "; });
    EXPECT_EQ(League2021Layer::getRankLevel(), 1);
    EXPECT_TRUE(SystemOpenConditionMgr::isOpenedByRank_StorySystem());
    EXPECT_FALSE(SystemOpenConditionMgr::isOpenedByRank_FriendSystem());
    EXPECT_EQ(Global::In().playerCharacter->role.ranking, 100);
    EXPECT_EQ(balance("RanksNum"), 100);

    // What was lost in the second league is no loss in the first one, and closes none.
    League2021Layer::setClickIndex(1);
    League2021Layer::changeTrophy(20, nullptr);
    League2021Layer::changeTrophy(-25, note("lost"));
    playUntil([this] { return heard.ends_with("lost lost "); });
    again();
    EXPECT_EQ(League2021Layer::getReceiveList(), Trophies{100});
    EXPECT_EQ(League2021Layer::getRankLevel(), 1);
    EXPECT_EQ(League2021Layer::getClickIndex(), 0);
}
