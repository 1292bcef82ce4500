// A match between two players, from the room in which they meet to the result.

#include "NetSystem/connection/NetDataCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "economy/league/League2021Layer.h"
#include "engine/loop/Director.h"
#include "engine/ui/Button.h"
#include "kit/KeyValueStore.h"
#include "match/CourtView.h"
#include "match/settlement/Settlement.h"
#include "online/MatchAni.h"
#include "online/VSCmdCenter.h"
#include "online/match/VsGameLayer.h"
#include "simulation/Global.h"
#include "simulation/control/CharacterData.h"
#include "tests/game/VsBot.h"
#include "tests/net/ClientServerTest.h"
#include "tests/server/Rival.h"

namespace {

struct SignInListener : Node, VSMsg_abstract {
    void onLoginIn(bool success) override { isSignedIn = success; }
    bool isSignedIn = false;
};

// The other player's game, without its screen.
class OpponentGame {
public:
    explicit OpponentGame(GameServer& server) : rival(server, "mei") {}

    // Does one step of the other device: exchanges data with the server, passes new frames to the
    // simulation and lets the bot play. While isDisconnected is set it does nothing, so the device
    // seems frozen but its socket isn't closed. Tests that need a closed connection also call
    // matchSocket.disconnect().
    void step() {
        if (isDisconnected) return;
        rival.play();
        if (!match && !rival.frames.empty()) start();
        if (!match) return;
        while (taken < rival.frames.size()) lockstep->addFrame(rival.frames[taken++]);
        lockstep->update();
        const std::optional<ActType> act = bot->chooseInput(lockstep->getDelay(), lockstep->getOwnX());
        if (act && isPlaying) rival.press(int(*act), lockstep->press(*act));
        // The exchange stands last in the condition, so isReported is set only when a report is
        // due, and the report goes out once. A winner reports its own id, a loser 0.
        if (match->isOver() && reportsResult && !std::exchange(isReported, true)) {
            rival.report(match->lastPoint.winner == side() ? rival.id : 0);
        }
    }

    Rival rival;
    std::unique_ptr<VsMatch> match;
    std::unique_ptr<Lockstep> lockstep;
    bool isPlaying = true, isDisconnected = false, reportsResult = true;

    StandSide side() const { return rival.room.creator == rival.id ? LeftSide : RightSide; }

private:
    void start() {
        const S2CRoomInfo& room = rival.room;
        match = std::make_unique<VsMatch>(MatchLength{int(room.mode), int(room.round)},
                                          VsGameLayer::getPlayerRecord(room, LeftSide),
                                          VsGameLayer::getPlayerRecord(room, RightSide));
        // The lockstep and the bot work on *match, so it is created first. It is also declared
        // before them and therefore destroyed after them.
        lockstep = std::make_unique<Lockstep>(*match, side());
        bot = std::make_unique<VsBot>(*match, side());
    }

    std::unique_ptr<VsBot> bot;
    // Number of rival.frames already passed to the lockstep.
    size_t taken = 0;
    bool isReported = false;
};

class VsGame : public ClientServerTest {
protected:
    VsGame() {
        startOnlineSession();
        opponent = std::make_unique<OpponentGame>(*server);
    }
    ~VsGame() override { opponent = nullptr; }

    // Also brings the player back after restartGame() or killGame(). The listener must be set
    // before the login, whose result it receives. A resumed match appears later and is then found
    // by runSteps().
    void startOnlineSession() {
        startSession();
        PlayerAnimate::initAnimationData();
        listener = make<SignInListener>();
        center().setListener(listener.get());
        center().loginAndInit();
        waitUntil([&] { return listener->isSignedIn; });
    }
    void waitForMatch() {
        for (int second = 0; second < 30 && !layer; ++second) waitSeconds(1);
        ASSERT_TRUE(layer);
    }
    void startMatchAsHost() {
        center().createRoom(0, 1, false);
        waitUntil([] { return center().getRoom().deskNo != 0; });
        opponent->rival.joinRoom(center().getRoom().deskNo);
        waitForMatch();
    }
    void startMatchAsGuest() {
        opponent->rival.createRoom();
        waitUntil([this] { return opponent->rival.room.deskNo != 0; });
        center().joinRoomWithRoomID(opponent->rival.room.deskNo);
        waitForMatch();
    }
    // Sets matchesPlayed to 9 on each call, so the tests expect 10 after a finished match and
    // still 9 after a cancelled one. The opponent is already searching when the player starts.
    void startLeagueMatch(int league) {
        // Enough matches for leagues against other players.
        store().setDataForKey({{key::matchesPlayed, 9}, {key::unlockedLeague, league}}, nullptr, "");
        waitSeconds(1);
        opponent->rival.search(league);
        League2021Layer::setClickIndex(league);
        openPopUp(MatchAni::create())->startMatch(league);
        waitForMatch();
    }
    // Compares the checksums of all frames that both games have simulated.
    void expectSameMatch() {
        // One game may be some frames ahead, so the comparison ends with the shorter list. For 120
        // and 117 sums with the same first 117, second reaches its end and the check passes. A
        // difference at index 5 is reported as frame 6. Empty lists would match too, hence the
        // last check.
        const auto &ours = layer->getLockstep().getCheckSums().getSums(),
                   &theirs = opponent->lockstep->getCheckSums().getSums();
        const auto [first, second] = std::ranges::mismatch(ours, theirs);
        EXPECT_TRUE(first == ours.end() || second == theirs.end())
            << "the checksums differ from frame " << first - ours.begin() + 1;
        EXPECT_FALSE(ours.empty());
    }

    // Advances the player's game, the clock, the opponent and the player's bot one step at a time,
    // so that both games run side by side during a wait.
    void runSteps(int count) override {
        while (count-- > 0) {
            ClientServerTest::runSteps(1);
            now += delayPerStep;
            if (opponent) opponent->step();
            const auto& screens = Director::In().getRunningScene()->getChildren();
            // The bot was built on the match of a layer that is gone. It must be dropped before a
            // new layer is found, or it would go on with the old match.
            if (!layer) bot = nullptr;
            if (!layer && !screens.empty()) layer = dynamic_cast<VsGameLayer*>(screens.front().get());
            if (layer && isPlaying) playBot();
        }
    }
    void playBot() {
        if (!bot) bot = std::make_unique<VsBot>(layer->getMatch(), center().isHost() ? LeftSide : RightSide);
        const Lockstep& lockstep = layer->getLockstep();
        const std::optional<ActType> act = bot->chooseInput(lockstep.getDelay(), lockstep.getOwnX());
        if (act && center().isInGame) center().pushCmd(*act);
    }

    // The opponent doesn't play, which makes the match short.
    void startShortLeagueMatch() {
        layer = nullptr;
        // The old opponent goes before the new one is built, because both use the name "mei".
        opponent = nullptr;
        opponent = std::make_unique<OpponentGame>(*server);
        opponent->isPlaying = false;
        startLeagueMatch(0);
    }

    // Ticks until the landing that may end the match; a large number if there is none yet.
    static int ticksToLastPoint(const VsMatch& match) {
        // If the last hitter has 4 points, the landing of this ball may bring the fifth. With
        // contactIndex 90 and traceIndex 86, 4 ticks remain. The tests compare the result with
        // limits of 5 or less, so 1000 keeps them stepping.
        const bool isLast = match.rallyState == RallyState::InPlay && match.getPlayer(match.lastHit.side).points == 4;
        return isLast ? match.flight->contactIndex - match.traceIndex : 1000;
    }

    RefPtr<SignInListener> listener;  // until the match registers its own listener
    double delayPerStep = 0;          // additional seconds that each step takes on a slow device
    bool isPlaying = true;
    static VSCmdCenter& center() { return *VSCmdCenter::getInstance(); }
    std::unique_ptr<OpponentGame> opponent;
    std::unique_ptr<VsBot> bot;
    // Becomes null when the game destroys the match's screen, by which tests see that the player
    // has left the match.
    WeakPtr<VsGameLayer> layer;
};

}  // namespace

TEST_F(VsGame, BothDevicesAndTheReplayShowTheSameMatch) {
    startMatchAsHost();
    while (layer->getMatch().tick < 10) runSteps(1);
    tap("hitLong");
    runSteps(20);
    EXPECT_EQ(layer->getMatch().lastHit.side, LeftSide);
    EXPECT_GT(layer->getMatch().lastHit.tick, 0) << "the button must serve at once";
    waitSeconds(6);
    saveScreenshot("online");
    opponent->isPlaying = false;  // shortens the match
    for (int second = 0; second < 120 && !findVisible("getBtn"); ++second) waitSeconds(1);
    saveScreenshot("online-won");
    const VsMatch& match = layer->getMatch();
    EXPECT_EQ(match.lastPoint, opponent->match->lastPoint);
    EXPECT_EQ(opponent->rival.room.winId, match.lastPoint.winner == LeftSide ? player : opponent->rival.id);
    expectSameMatch();
    EXPECT_EQ(stored(key::gamesPlayed), 1);

    // A copy, because match refers to data of the layer, which goes away with its scene.
    const VsMatchState::Point end = match.lastPoint;
    // The empty scene removes the finished match, so that layer is null and waitForMatch() waits
    // for the replay.
    Director::In().replaceScene(createScene(Layer::create()));
    runSteps(1);
    center().getReplayInfo(center().getRoom().deskNo);
    waitForMatch();
    waitSeconds(20);
    EXPECT_EQ(layer->getMatch().lastPoint, end) << "the replay must end with the same point";
}

TEST_F(VsGame, PausesWhileTheOpponentIsDisconnected) {
    startMatchAsGuest();
    waitSeconds(5);
    opponent->isDisconnected = true;
    for (int second = 0; second < 12 && !findVisible("TextTip"); ++second) waitSeconds(1);
    saveScreenshot("online-opponent-away");
    ASSERT_TRUE(findVisible("TextTip"));
    const int tick = layer->getMatch().tick;
    waitSeconds(3);
    EXPECT_EQ(layer->getMatch().tick, tick);
    opponent->isDisconnected = false;
    waitSeconds(3);
    EXPECT_FALSE(findVisible("TextTip"));
    EXPECT_GT(layer->getMatch().tick, tick + 100);
}

// The game quickly simulates the match up to now.
TEST_F(VsGame, ResumesAfterARestartOfTheGame) {
    startMatchAsGuest();
    waitSeconds(9);
    restartGame();
    waitSeconds(1);
    startOnlineSession();
    waitForMatch();
    EXPECT_EQ(Global::In().gameMode, GameMode::OnlineRoom) << "the match must keep its mode, by which it is settled";
    waitSeconds(8);
    // About 9 seconds were played before the restart and 8 after the match was back. Simulating
    // from the start at normal speed would hardly reach this limit, so the game must have caught
    // up.
    EXPECT_GT(layer->getMatch().tick, 9 * Director::stepsPerSecond);
    expectSameMatch();
}

// The player restarts his game right after the last point. The room is still open, because the opponent hasn't reported
// the result yet.
TEST_F(VsGame, FinishedMatchIsNotReopened) {
    startMatchAsHost();
    opponent->isPlaying = opponent->reportsResult = false;
    while (!layer->getMatch().isOver()) runSteps(1);
    waitSeconds(0.5f);
    restartGame();
    startOnlineSession();
    waitSeconds(40);
    EXPECT_FALSE(layer);
    EXPECT_EQ(stored(key::gamesPlayed), 1);
}

TEST_F(VsGame, KeepsItsLeagueAfterARestart) {
    startLeagueMatch(2);
    restartGame();
    startOnlineSession();
    waitForMatch();
    EXPECT_EQ(Global::In().gameMode, GameMode::OnlineLeague);
    EXPECT_EQ(League2021Layer::getClickIndex(), 2);
}

// The defeat counts once, however often the game is restarted.
TEST_F(VsGame, LeavingCountsAsOneDefeat) {
    startLeagueMatch(0);
    waitSeconds(5);
    restartGame();
    // The player stays away while the opponent's game runs on and then claims the victory.
    waitSeconds(16);
    opponent->rival.report(opponent->rival.id);
    waitSeconds(1);
    for (int start = 0; start < 2; ++start) {
        SCOPED_TRACE(start == 0 ? "first start" : "second start");
        startOnlineSession();
        waitSeconds(8);
        // The result is shown at the first start and must not appear again. The counts are the
        // same both times: the 9 matches set before plus this defeat.
        EXPECT_EQ(bool(findVisible("getBtn")), start == 0);
        EXPECT_EQ(stored(key::matchesPlayed), 10);
        EXPECT_EQ(stored(key::matchesWon), 0);
        restartGame();
    }
}

// Each moment ends the game at another point around the end of a match that the player wins. The
// first start after it must bring the win and the prize, and the second must add nothing.
TEST_F(VsGame, PrizeIsPaidOnceWheneverTheGameIsKilled) {
    enum Connections { Both, WithoutGameServer, WithoutMatchServer };
    const struct {
        const char* name;
        int steps;  // after the last point
        Connections connections;
        bool opponentIsLate;
    } moments[] = {
        {"before the last point", -3, Both, false},
        {"with the last point, before any server has the result", -1, Both, true},
        {"after both servers have the result", 0, Both, false},
        {"after both servers have the result, while the opponent's game is late", 0, Both, true},
        {"only the match server has the result", 0, WithoutGameServer, true},
        {"only the game server has the result", 0, WithoutMatchServer, true},
        {"just after a reconnect", 4, WithoutGameServer, false},
        {"with the result on the screen", 140, Both, true},
    };
    const int fee = League2021Layer::getLeagueData().enterCoin;
    for (const auto& [name, stepsLater, connections, opponentIsLate] : moments) {
        SCOPED_TRACE(name);
        const int coins = balance("CoinsNum"), won = stored(key::matchesWon);
        startShortLeagueMatch();
        while (ticksToLastPoint(layer->getMatch()) > 4) runSteps(1);
        // At most 4 ticks are left here, so the connection is already cut when the last point
        // falls.
        if (connections == WithoutGameServer) server->disconnect(player);
        if (connections == WithoutMatchServer) server->disconnectFromMatch(player);
        // A negative stepsLater stops before the landing: with -3, the loop ends when 3 ticks
        // remain. Otherwise it runs until the match is over, and further steps follow below. A
        // late opponent freezes for the last 4 ticks. If the ball is returned after all,
        // ticksToLastPoint() gives 1000 and he plays on.
        while (stepsLater < 0 ? ticksToLastPoint(layer->getMatch()) > -stepsLater : !layer->getMatch().isOver()) {
            opponent->isDisconnected = opponentIsLate && ticksToLastPoint(layer->getMatch()) < 5;
            runSteps(1);
        }
        runSteps(std::max(stepsLater, 0));
        killGame();
        waitSeconds(0.5f);
        opponent->isDisconnected = false;
        startOnlineSession();
        for (int second = 0; second < 60 && stored(key::matchesWon) == won; ++second) waitSeconds(1);
        restartGame();
        startOnlineSession();
        waitSeconds(4);
        EXPECT_EQ(stored(key::matchesWon), won + 1);
        // The fee is paid at the start, and the prize is twice as much: with 1000 coins and a fee
        // of 100, the balance falls to 900 and ends at 1100.
        EXPECT_EQ(balance("CoinsNum"), coins + fee);
    }
}

// The winner disconnects before this slower game has reached the last point. That doesn't count as giving up.
TEST_F(VsGame, EndsWhenTheWinnerDisconnectsEarly) {
    isPlaying = opponent->reportsResult = false;
    startLeagueMatch(0);
    while (!opponent->match || !opponent->match->isOver()) {
        if (!opponent->match || ticksToLastPoint(*opponent->match) > 5) {
            runSteps(1);
            continue;
        }
        // Moves the clock, the server and the opponent by one step. runSteps() would also step the
        // player's game, which has to stay behind for the last ticks.
        now += Director::stepSeconds;
        server->poll();
        opponent->step();
    }
    opponent->isDisconnected = true;
    opponent->rival.matchSocket.disconnect();
    for (int second = 0; second < 20 && !findVisible("getBtn"); ++second) waitSeconds(1);
    EXPECT_TRUE(findVisible("getBtn"));
    EXPECT_EQ(stored(key::matchesPlayed), 10);
    EXPECT_EQ(stored(key::matchesWon), 0);
    waitSeconds(15);
    // Uses the same name as the opponent to learn what the server has decided without a report
    // from the winner's game.
    Rival back(*server, "mei");
    ASSERT_TRUE(back.playUntil([&] { return back.room.status == S2CRoomInfo::Over; }));
    EXPECT_EQ(back.room.winId, back.id);
}

// The player gets a notice and a refund, whether his game has kept running or was killed as well.
TEST_F(VsGame, IsRefundedAfterAServerRestart) {
    const int coins = balance("CoinsNum"), fee = League2021Layer::getLeagueData().enterCoin;
    for (const bool isKilled : {false, true}) {
        SCOPED_TRACE(isKilled ? "the game was killed, too" : "the game keeps running");
        startShortLeagueMatch();
        EXPECT_EQ(balance("CoinsNum"), coins - fee);
        waitSeconds(5);
        tap("propBtn");
        EXPECT_EQ(KeyValueStore::getInt(drinksUsedKey), 1);
        // The opponent was built on the running server, so he goes before startServer().
        opponent = nullptr;
        if (isKilled) killGame();
        startServer();
        if (isKilled) startOnlineSession();
        waitUntil([this] { return findVisible("TextTip") && !center().isInGame; }, "YES");
        waitSeconds(1);
        saveScreenshot(isKilled ? "online-server-was-away" : "online-server-is-back");
        tap("ButtonClose");
        waitSeconds(2);
        EXPECT_FALSE(layer);
        EXPECT_EQ(stored(key::matchesPlayed), 9);
        EXPECT_EQ(balance("CoinsNum"), coins);
        EXPECT_EQ(KeyValueStore::getInt(drinksUsedKey), 0) << "a drink used in a cancelled match must not be charged";
    }
}

// Without the server, the player can wait in the menu. The game resumes the match after the reconnect.
TEST_F(VsGame, ResumesWhenTheServerIsBack) {
    startLeagueMatch(0);
    waitSeconds(5);
    // Takes the server away without destroying it, so that it still knows the match when it
    // returns. The opponent is stopped for the same time, as there is no server for his game.
    std::unique_ptr<GameServer> pausedServer = std::move(server);
    opponent->isDisconnected = true;
    for (int second = 0; second < 40 && center().isInGame; ++second) waitSeconds(1);
    waitSeconds(1);
    saveScreenshot("online-connection-lost");
    tap("ButtonClose");
    waitSeconds(2);
    EXPECT_FALSE(layer);
    server = std::move(pausedServer);
    opponent->isDisconnected = false;
    const int played = stored(key::matchesPlayed);
    waitUntil([this] { return bool(layer); }, "YES");
    waitSeconds(5);
    EXPECT_EQ(stored(key::matchesPlayed), played);
    expectSameMatch();
}

// The server has charged the entry fee before the slow device has opened the match.
TEST_F(VsGame, SlowDeviceShowsThePaidEntryFee) {
    delayPerStep = 0.04;
    startLeagueMatch(2);
    EXPECT_EQ(NetDataCenter::getInstance()->getUserInfo().CoinsNum, balance("CoinsNum"));
}

TEST_F(VsGame, SilentConnectionShowsANotice) {
    startMatchAsHost();
    waitSeconds(5);
    std::unique_ptr<GameServer> pausedServer = std::move(server);
    opponent->isDisconnected = true;
    // Nothing closes the connection explicitly here, so the game has to notice the silence within
    // these 4 seconds.
    waitSeconds(4);
    saveScreenshot("online-silence");
    EXPECT_TRUE(findVisible("TextTip"));
    server = std::move(pausedServer);
    opponent->isDisconnected = false;
    const int tick = layer->getMatch().tick;
    waitSeconds(3);
    EXPECT_FALSE(findVisible("TextTip"));
    EXPECT_GT(layer->getMatch().tick, tick + 100);
}

TEST_F(VsGame, DisconnectedOpponentLoses) {
    startLeagueMatch(0);
    waitSeconds(5);
    opponent->isDisconnected = true;
    opponent->rival.matchSocket.disconnect();
    waitSeconds(2);
    ASSERT_TRUE(findVisible("TextTip"));
    // The player can't close the notice and claim the victory yet. The same button is tapped 16
    // seconds later.
    EXPECT_FALSE(dynamic_cast<ui::Button*>(findVisible("ButtonClose"))->isEnabled());
    waitSeconds(16);
    saveScreenshot("online-left");
    tap("ButtonClose");
    for (int second = 0; second < 10 && !findVisible("getBtn"); ++second) waitSeconds(1);
    EXPECT_EQ(center().getRoom().winId, player);
    EXPECT_EQ(stored(key::matchesWon), 1);
    EXPECT_EQ(stored(key::matchesPlayed), 10);
}

// The opponent disconnects before the scene of the match exists.
TEST_F(VsGame, AbsentOpponentLoses) {
    // startMatchAsHost() would wait for the match's screen. These steps stop earlier, as soon as
    // the server reports the room as running.
    center().createRoom(0, 1, false);
    waitUntil([] { return center().getRoom().deskNo != 0; });
    opponent->rival.joinRoom(center().getRoom().deskNo);
    waitUntil([] { return center().getRoom().status == S2CRoomInfo::Running; });
    opponent->isDisconnected = true;
    opponent->rival.matchSocket.disconnect();
    waitForMatch();
    waitSeconds(8);
    saveScreenshot("online-opponent-absent");
    waitSeconds(16);
    tap("ButtonClose");
    for (int second = 0; second < 10 && !findVisible("getBtn"); ++second) waitSeconds(1);
    EXPECT_EQ(center().getRoom().winId, player);
}

// Frames are up to 150 ms late, and each rollback moves the opponent. His figure must not jump.
TEST_F(VsGame, FiguresMoveSmoothlyAcrossRollbacks) {
    VsMatch match({3, 5}, makeRecord(), makeRecord());
    Lockstep lockstep(match, LeftSide);
    const PlayerControlVs& player = match.getPlayer(RightSide);
    const RefPtr<CourtView> courtView = CourtView::create("GameBg/GameBgNode1.csb", false);
    VsFigure figure(player, {LeftSide}, *Global::In().playerCharacter, *courtView);

    std::deque<std::pair<int, S2CCmdData>> delayedFrames;
    float largestCorrection = 0, largestFigureStep = 0;
    for (int step = 0; step < 1000; ++step) {
        if (step % 5 == 0) {
            // A frame is made every 5 steps, with ids from 1: step 10 gives frame 3. Frame 8
            // carries a move of -1 and frame 16 a move of 1, so the opponent turns around every 8
            // frames. After step 900 the next command, in frame 184 at step 915, is 0 and stops
            // him.
            S2CCmdData frame{step / 5 + 1, {}};
            const int move = step > 900 ? 0 : frame.frameId % 16 ? -1 : 1;
            if (frame.frameId % 8 == 0) frame.cmdVec = {{.host = false, .frameCmdActs = {{0, move}}}};
            const int arrival = step + std::rand() % 9;
            // Frames must arrive in order. If frame 3 is due at step 18 and frame 4 draws step 15,
            // frame 4 also waits until 18.
            delayedFrames.emplace_back(std::max(arrival, delayedFrames.empty() ? 0 : delayedFrames.back().first),
                                       frame);
        }
        for (; !delayedFrames.empty() && delayedFrames.front().first <= step; delayedFrames.pop_front())
            lockstep.addFrame(delayedFrames.front().second);
        // Both positions are read before the update, so the differences below include the
        // corrections by a rollback.
        const Vec2 shown = figure.avatar->getPosition();
        const int simulatedX = player.position.x;
        lockstep.update();
        figure.update(match, player.position.x, int(player.lastMove.type));
        if (step < 60) continue;
        largestCorrection = std::max(largestCorrection, float(std::abs(player.position.x - simulatedX)));
        largestFigureStep = std::max(largestFigureStep, figure.avatar->getPosition().distance(shown));
    }
    // Without large corrections, the next check would prove little: the simulated position must
    // jump by more than 25 in one step while the figure moves by less than 10.
    EXPECT_GT(largestCorrection, 25);
    EXPECT_LT(largestFigureStep, 10);
    // The command to stop arrived by step 923, so the figure has had more than 70 steps to catch
    // up.
    EXPECT_NEAR(figure.avatar->getPosition().x, VsView{LeftSide}.toScreen(player.position).x, 25);
}
