#include "NetSystem/connection/HttpDataManager.h"
#include "engine/loop/Director.h"
#include "match/GameModes.h"
#include "online/VSCmdCenter.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Rival.h"

namespace {

struct Hearer : Node, VSMsg_abstract {
    void onLoginIn(bool success) override { isIn = success, ++logins; }
    void onJoinOrCreateRoom(int, int64_t deskNo) override { room = deskNo; }
    void onMatchResult(const S2CStartMatchData& result) override { found = result; }

    bool isIn = false;
    int logins = 0;
    int64_t room = 0;
    std::optional<S2CStartMatchData> found;
};

}  // namespace

class MatchServerTest : public ClientServerTest {
protected:
    MatchServerTest() {
        HttpDataManager::getServerListMap() = {{server->socketUrl(), server->matchUrl()}};
        startSession();
        VSCmdCenter::getInstance()->setListener(listener.get());
        VSCmdCenter::getInstance()->loginAndInit();
        waitUntil([this] { return listener->isIn; });
    }

    const RefPtr<Hearer> listener = make<Hearer>();
};

// The real game and a scripted one find each other, and get each other's data.
TEST_F(MatchServerTest, MatchesPlayersOfALeague) {
    Rival mei(*server, "mei");
    mei.search(3);
    VSCmdCenter::getInstance()->startMatch(3, 100, -1, -1, -1);
    waitUntil([&] { return mei.play(), listener->found.has_value(); });
    EXPECT_EQ(listener->found->matchType, S2CStartMatchData::Human);
    EXPECT_EQ(Global::In().opponentCharacter->role.id, mei.id);
    EXPECT_EQ(mei.opponent.role.id, player);
    EXPECT_EQ(balance("CoinsNum"), 400);
}

TEST_F(MatchServerTest, NewcomerPlaysAgainstTheComputer) {
    VSCmdCenter::getInstance()->startMatch(0, 50, 1, 2, 3);
    waitUntil([this] { return listener->found.has_value(); });
    EXPECT_EQ(listener->found->matchType, S2CStartMatchData::Computer);
    EXPECT_EQ(listener->found->aistrategy.id, 2);
}

// Only the game server knows who is signed in, and the game may have no request for it after the restart.
TEST_F(MatchServerTest, PlayerIsSignedInAgainAfterARestart) {
    server = nullptr;
    listener->isIn = false;
    listener->logins = 0;
    waitSeconds(1);
    VSCmdCenter::getInstance()->loginAndInit();  // a match is requested just then
    waitSeconds(1);
    startServer();
    waitUntil([this] { return listener->logins > 0; });
    EXPECT_TRUE(listener->isIn);
}

TEST_F(MatchServerTest, SearchIsPossibleRightAfterAReconnect) {
    listener->isIn = false;
    std::unique_ptr<GameServer> unheard = std::move(server);
    waitSeconds(10);
    server = std::move(unheard);
    waitUntil([this] { return listener->isIn; });
    listener->isIn = false;
    VSCmdCenter::getInstance()->loginAndInit();
    EXPECT_TRUE(listener->isIn);
}

// After a second notification, the game would open another room, and invite the friend to the closed one.
TEST_F(MatchServerTest, SignInIsReportedOnce) {
    std::unique_ptr<GameServer> unheard = std::move(server);
    waitSeconds(10);
    server = std::move(unheard);
    listener->logins = 0;
    waitUntil([this] {
        if (!listener->logins) VSCmdCenter::getInstance()->loginAndInit();
        return listener->logins > 0;
    });
    waitSeconds(1);
    EXPECT_EQ(listener->logins, 1);
}

// Rooms send the player's properties as integers. The rounded values must not replace his own.
TEST_F(MatchServerTest, SearchKeepsThePlayersProperties) {
    const CharacterData& played = *Global::In().playerCharacter;
    const float speed = played.getPropertyFloat(PROPERTY_SPEED);
    Rival mei(*server, "mei");
    mei.confirmsMatches = false;
    mei.search(3);
    VSCmdCenter::getInstance()->startMatch(3, 100, -1, -1, -1);
    waitUntil([&] { return mei.play(), listener->found.has_value(); });
    EXPECT_EQ(listener->found->matchType, S2CStartMatchData::Computer);
    Global::In().gameMode = GameMode::League;
    getNextMatch();
    EXPECT_EQ(played.getPropertyFloat(PROPERTY_SPEED), speed);
}

// A reconnect reloads the player's equipment. A racket lent to him for this match stays in his hand.
TEST_F(MatchServerTest, ReconnectKeepsTheTrialRacket) {
    constexpr int lent = int(RacketLook::Violin);
    CharacterData& played = *Global::In().playerCharacter;
    played.initSelfData();
    const int own = std::exchange(played.role.equips.at(EQUIP_RACKET).equipId, lent);
    EXPECT_EQ(VSCmdCenter::getLoginData().equips.at(EQUIP_RACKET).equipId, own);
    EXPECT_EQ(played.getRacketLook(), RacketLook::Violin);
}
