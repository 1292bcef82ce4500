#include "NetSystem/connection/HttpDataManager.h"
#include "engine/loop/Director.h"
#include "match/GameModes.h"
#include "online/VSCmdCenter.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Rival.h"

namespace {

struct MatchListener : Node, VSMsg_abstract {
    void onLoginIn(bool success) override { isSignedIn = success, ++logins; }
    void onJoinOrCreateRoom(int, int64_t deskNo) override { room = deskNo; }
    void onMatchResult(const S2CStartMatchData& result) override { opponent = result; }

    bool isSignedIn = false;
    int logins = 0;
    int64_t room = 0;
    std::optional<S2CStartMatchData> opponent;
};

}  // namespace

class MatchServerTest : public ClientServerTest {
protected:
    MatchServerTest() {
        HttpDataManager::getServerListMap() = {{server->socketUrl(), server->matchUrl()}};
        startSession();
        VSCmdCenter::getInstance()->setListener(listener.get());
        VSCmdCenter::getInstance()->loginAndInit();
        waitUntil([this] { return listener->isSignedIn; });
    }

    const RefPtr<MatchListener> listener = make<MatchListener>();
};

// The game and a scripted player get each other's data.
TEST_F(MatchServerTest, MatchesPlayersOfALeague) {
    Rival mei(*server, "mei");
    mei.search(3);
    VSCmdCenter::getInstance()->startMatch(3, 100, -1, -1, -1);
    waitUntil([&] { return mei.play(), listener->opponent.has_value(); });
    EXPECT_EQ(listener->opponent->matchType, S2CStartMatchData::Human);
    EXPECT_EQ(Global::In().opponentCharacter->role.id, mei.id);
    EXPECT_EQ(mei.opponent.role.id, player);
    EXPECT_EQ(balance("CoinsNum"), 400);
}

TEST_F(MatchServerTest, NewcomerPlaysAgainstTheComputer) {
    VSCmdCenter::getInstance()->startMatch(0, 50, 1, 2, 3);
    waitUntil([this] { return listener->opponent.has_value(); });
    EXPECT_EQ(listener->opponent->matchType, S2CStartMatchData::Computer);
    EXPECT_EQ(listener->opponent->aistrategy.id, 2);
}

// Only the game server knows who is signed in, and the game may have no request for it after the restart.
TEST_F(MatchServerTest, PlayerIsSignedInAgainAfterAServerRestart) {
    server = nullptr;
    listener->isSignedIn = false;
    listener->logins = 0;
    waitSeconds(1);
    VSCmdCenter::getInstance()->loginAndInit();  // a match is requested during the restart
    waitSeconds(1);
    startServer();
    waitUntil([this] { return listener->logins > 0; });
    EXPECT_TRUE(listener->isSignedIn);
}

TEST_F(MatchServerTest, SearchIsPossibleRightAfterAReconnect) {
    listener->isSignedIn = false;
    std::unique_ptr<GameServer> pausedServer = std::move(server);
    waitSeconds(10);
    server = std::move(pausedServer);
    waitUntil([this] { return listener->isSignedIn; });
    listener->isSignedIn = false;
    VSCmdCenter::getInstance()->loginAndInit();
    EXPECT_TRUE(listener->isSignedIn);
}

// After a second notification, the game would open another room, and invite the friend to the closed one.
TEST_F(MatchServerTest, SignInIsReportedOnce) {
    std::unique_ptr<GameServer> pausedServer = std::move(server);
    waitSeconds(10);
    server = std::move(pausedServer);
    listener->logins = 0;
    waitUntil([this] {
        if (!listener->logins) VSCmdCenter::getInstance()->loginAndInit();
        return listener->logins > 0;
    });
    waitSeconds(1);
    EXPECT_EQ(listener->logins, 1);
}

// Rooms send the player's properties as integers. The rounded values must not replace the player's own.
TEST_F(MatchServerTest, SearchKeepsThePlayersProperties) {
    const CharacterData& character = *Global::In().playerCharacter;
    const float speed = character.getPropertyFloat(PROPERTY_SPEED);
    Rival mei(*server, "mei");
    mei.confirmsMatches = false;
    mei.search(3);
    VSCmdCenter::getInstance()->startMatch(3, 100, -1, -1, -1);
    waitUntil([&] { return mei.play(), listener->opponent.has_value(); });
    EXPECT_EQ(listener->opponent->matchType, S2CStartMatchData::Computer);
    Global::In().gameMode = GameMode::League;
    prepareNextMatch();
    EXPECT_EQ(character.getPropertyFloat(PROPERTY_SPEED), speed);
}

// A reconnect reloads the player's equipment, but not the racket that he tries in this match.
TEST_F(MatchServerTest, ReconnectKeepsTheTrialRacket) {
    constexpr int trialRacket = int(RacketLook::Violin);
    CharacterData& character = *Global::In().playerCharacter;
    character.initSelfData();
    const int ownRacket = std::exchange(character.role.equips.at(EQUIP_RACKET).equipId, trialRacket);
    EXPECT_EQ(VSCmdCenter::getLoginData().equips.at(EQUIP_RACKET).equipId, ownRacket);
    EXPECT_EQ(character.getRacketLook(), RacketLook::Violin);
}
