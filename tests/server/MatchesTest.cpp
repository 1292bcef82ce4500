/*
 * Plays online matches between two scripted games, from opening a room or searching for an
 * opponent to the reported result, and checks what the server tells each side. Each game has an
 * account connection for commands such as friend operations and a match connection for rooms,
 * frames and reports. What arrives is kept in the `Rival`, for example in `room`, `frames` and
 * `opponent`, where the tests read it. The clock only moves when a test advances it, so waiting
 * periods are exact and take little real time. A reconnecting game is a new `Rival` with the same
 * name.
 */
#include <cmath>

#include "NetSystem/NetModels/Friends.h"
#include "tests/server/Rival.h"
#include "tests/server/ServerTest.h"

using NetModelSpace::NetGuestInfo;
using NetModelSpace::OperationInfo;

constexpr int computerSearchTime = 3;  // requests a computer opponent

// Fixture with two scripted players. The clock advances by frames.
class OnlineMatch : public ServerTest {
protected:
    // Takes 12 steps per second and lets both games act after each, so `play(1.5)` makes 18 steps.
    // Rounding keeps a product just below a whole number, as `1 / 12.0` might give, from losing a
    // step. `play(0)` does nothing.
    void play(double seconds) {
        for (int i = 0; i < int(std::lround(seconds * 12)); ++i) {
            advanceClock(1 / 12.0);
            for (Rival* const each : {&bo, &mei}) each->play();
        }
    }
    // Exchanges messages without advancing the clock.
    void playUntil(const std::function<bool()>& test) {
        // Bo's loop drives the exchange, and mei gets her turn in each round before the condition
        // is tested. A failed assertion only leaves this helper, so the calling test continues.
        ASSERT_TRUE(bo.playUntil([&] { return mei.play(), test(); }));
    }
    void openRoom(bool isPrivate = false) {
        bo.createRoom(isPrivate);
        // Waits for a higher number than that of the previous room, so a test can open several
        // rooms in a row without mistaking the old one for the new.
        playUntil([&, last = bo.room.deskNo] { return bo.room.deskNo > last; });
    }
    void startMatch() {
        openRoom();
        mei.joinRoom(bo.room.deskNo);
        playUntil([&] { return mei.room.roles.size() == 2; });
        playUntil([&] { return bo.room.status == S2CRoomInfo::Starting; });
        // The match doesn't run at once: it stays in the starting state for a while, and 1.5
        // seconds are enough to get past that.
        play(1.5);
        ASSERT_EQ(mei.room.status, S2CRoomInfo::Running);
    }
    void sendOperation(Rival& rival, OperationInfo::EN_OPERATION_TYPE type, int other, int64_t room = 0) {
        OperationInfo operation(type, other);
        // The room number only matters for invitations. Other operations leave it at 0.
        operation.inviteVs.roomId = room;
        rival.account.ask(command::friendOperation, ajson::write(operation));
    }
    // The friend operations that the player has been notified of since the last call.
    static std::vector<int> takeOperations(Rival& rival) {
        std::vector<int> all;
        for (const Json& message : rival.account.takePushMessages()) {
            all.push_back(message["data"]["operationInfo"]["operationType"].toInt());
        }
        return all;
    }
    static Json listFriends(Rival& rival) {
        const std::string request = R"({"friendsType":0,"fromIndex":0,"iCount":50})";
        return rival.account.ask(command::listFriends, request)["data"]["netGuestInfos"];
    }
    void makeFriends() {
        sendOperation(bo, OperationInfo::RequestFriendship, mei.id);
        sendOperation(mei, OperationInfo::AcceptFriendship, bo.id);
        listFriends(bo), listFriends(mei);
        // Throws away the notifications about the friendship, so that later calls of
        // `takeOperations` only return what the test itself has caused.
        takeOperations(bo), takeOperations(mei);
    }

    // Members are built before `SetUp` runs, so the constructor of the base class must already
    // have created the server. Bo signs in before mei.
    Rival bo{*server, "bo"}, mei{*server, "mei"};
};

TEST_F(OnlineMatch, BothPlayersGetTheSameFrames) {
    startMatch();
    EXPECT_TRUE(bo.frames.empty()) << "the games are still opening";
    play(6);
    EXPECT_GT(bo.frames.size(), 0);
    for (int i = 0; i < 60; ++i) {
        // In 60 steps bo presses at every third and mei at every fourth, which gives the 20 and 15
        // actions expected below.
        if (i % 3 == 0) bo.press(i % 18);
        if (i % 4 == 0) mei.press(-1);
        play(1 / 12.0);
    }
    // Gives the last actions time to come back in frames before the comparison.
    play(0.5);
    ASSERT_EQ(ajson::write(bo.frames), ajson::write(mei.frames));
    int64_t id = 0;
    size_t ofBo = 0, ofMei = 0;
    for (const S2CCmdData& frame : bo.frames) {
        // Frame numbers start at 1 and have no gaps.
        EXPECT_EQ(frame.frameId, ++id);
        // Bo opened the room, so his commands carry the host flag.
        for (const C2SCmd& each : frame.cmdVec) (each.host ? ofBo : ofMei) += each.frameCmdActs.size();
    }
    EXPECT_EQ(ofBo, 20);
    EXPECT_EQ(ofMei, 15);
}

TEST_F(OnlineMatch, FramesKeepPaceWithTheClockWhenTheServerWasBusy) {
    startMatch();
    play(8);
    const double start = now;
    const size_t before = bo.frames.size();
    // The clock jumps by 3.3 seconds in which the games get no turn. The frames for that time must
    // be made up for: 63.3 seconds at 12 frames each are about 760.
    advanceClock(3.3);
    play(60);
    EXPECT_NEAR(double(bo.frames.size() - before), (now - start) * 12, 1);
}

TEST_F(OnlineMatch, PausesWhileAPlayerIsDisconnected) {
    startMatch();
    play(8);
    const size_t before = bo.frames.size();
    mei.matchSocket.disconnect();
    // Mei joined second, so `roles[1]` is hers. Bo learns of her absence through the `close` flag.
    playUntil([&] { return bo.room.roles[1].close; });
    play(20);
    EXPECT_EQ(bo.frames.size(), before);

    Rival back(*server, "mei");
    playUntil([&] { return !bo.room.roles[1].close; });
    ASSERT_TRUE(back.playUntil([&] { return back.room.status == S2CRoomInfo::Running; }));
    // Asks for the past frames. The new game starts with none and must receive all those sent
    // before the interruption.
    back.send(C2SHistory{.data = {1}});
    ASSERT_TRUE(back.playUntil([&] { return back.frames.size() == before; }));
    play(1);
    // `play` only moves bo and mei, so the returned game has to collect its messages separately.
    back.play();
    EXPECT_NEAR(double(bo.frames.size() - before), 12, 1);
    EXPECT_EQ(ajson::write(bo.frames), ajson::write(back.frames));
}

TEST_F(OnlineMatch, LimitsTheTotalTimeOffline) {
    startMatch();
    mei.matchSocket.disconnect();
    // Each `back` disconnects at the end of its round, which begins the next absence. Five
    // absences of 13 seconds, 65 in all, are tolerated. The sixth brings the total to 78 and mei
    // stays out, although no single absence was longer than the others.
    for (int absence = 1; absence <= 6; ++absence) {
        play(13);
        Rival back(*server, "mei");
        play(0.5);
        EXPECT_EQ(bo.room.roles[1].close, absence == 6) << "absence " << absence;
    }
}

// Each game reports its player's id for a win, and 0 for a defeat.
TEST_F(OnlineMatch, ReportsDecideTheWinner) {
    // The first two are factors for the player's id: `win * bo.id` is his id and `defeat * bo.id`
    // is 0, just what a game would report.
    constexpr int win = 1, defeat = 0, noReport = -1;
    const struct {
        const char* name;
        int ofBo, ofMei;
        double after;
        int winner;  // 0 bo, 1 mei, -1 nobody
    } cases[] = {
        {"bo has won", win, defeat, 0, 0},
        {"mei has won", defeat, win, 0, 1},
        {"both report a win", win, win, 0, 0},
        {"both report a defeat", defeat, defeat, 0, -1},
        {"bo reports a defeat, mei nothing", defeat, noReport, 31, 1},
    };
    for (const auto& [name, ofBo, ofMei, after, winner] : cases) {
        SCOPED_TRACE(name);
        startMatch();
        play(7);
        if (ofBo != noReport) bo.report(ofBo * bo.id);
        if (ofMei != noReport) mei.report(ofMei * mei.id);
        // Only the last case lets time pass: after 31 seconds without a report from mei, bo's
        // defeat alone decides and she wins.
        play(after);
        playUntil([&] { return mei.room.status == S2CRoomInfo::Over; });
        // Maps -1 to 0 for no winner, 1 to mei and 0 to bo. If both claim the win, it goes to bo,
        // who opened the room.
        EXPECT_EQ(mei.room.winId, winner < 0 ? 0 : winner ? mei.id : bo.id);
        bo.report(0), mei.report(0);  // the answer of real games
        play(1);
    }
}

TEST_F(OnlineMatch, DisconnectedPlayerLosesAndGetsTheResultLater) {
    startMatch();
    play(7);
    mei.matchSocket.disconnect();
    play(15);
    bo.report(bo.id);
    playUntil([&] { return bo.room.status == S2CRoomInfo::Over; });
    EXPECT_EQ(bo.room.winId, bo.id);
    // The server reports the result to mei until she has settled it, also after a restart.
    for (Rival* const each : {&bo, &mei}) each->matchSocket.pollServer = each->account.pollServer = nullptr;
    // Two rounds without settling show that delivering the result once doesn't use it up. Only the
    // settled room number in mei's values ends the reports.
    for (const bool isSettled : {false, false, true}) {
        SCOPED_TRACE(isSettled ? "mei has settled the match" : "mei hasn't settled the match");
        if (isSettled) server->setValues(mei.id, R"({"settledRoom":")" + std::to_string(bo.room.deskNo) + "\"}");
        restart();
        Rival back(*server, "mei");
        // Once the match is settled, `playUntil` has to give up without seeing a result, and
        // `winId` keeps its initial 0.
        EXPECT_EQ(back.playUntil([&] { return back.room.status == S2CRoomInfo::Over; }), !isSettled);
        EXPECT_EQ(back.room.winId, isSettled ? 0 : bo.id);
    }
}

// Games ignore a match with a lower number than their last one.
TEST_F(OnlineMatch, RoomNumbersRiseWhenTheClockIsSetBack) {
    startMatch();
    const int64_t last = bo.room.deskNo;
    // The number is stored with bo's values, which outlast the restart, while the clock then goes
    // back by an hour. A number taken from the clock alone could turn out lower than the last one.
    server->setValues(bo.id, R"({"settledRoom":")" + std::to_string(last) + "\"}");
    // The old clients must no longer poll the server once it is restarted.
    for (Rival* const each : {&bo, &mei}) each->matchSocket.pollServer = each->account.pollServer = nullptr;
    restart();
    server->shiftClock(-3600);
    Rival back(*server, "bo");
    back.createRoom();
    ASSERT_TRUE(back.playUntil([&] { return back.room.deskNo; }));
    EXPECT_GT(back.room.deskNo, last);
}

// If bo has settled the match before the restart, the same result holds for mei.
TEST_F(OnlineMatch, SettledResultHoldsForBothAfterAServerRestart) {
    startMatch();
    for (Rival* const each : {&bo, &mei}) each->matchSocket.pollServer = each->account.pollServer = nullptr;
    const std::string room = std::to_string(bo.room.deskNo);
    // Pairs of the winner that bo has settled with and the winner mei must be told: his own id
    // means bo, 0 is his defeat and so mei's win, and `noWinner` stays as it is.
    const std::pair<int, int> ends[] = {{bo.id, bo.id}, {0, mei.id}, {S2CRoomInfo::noWinner, S2CRoomInfo::noWinner}};
    for (const auto& [settled, winner] : ends) {
        // Overwrites bo's values in each round. Nothing is stored for mei, so the match remains
        // open for her and she is told the result each time.
        server->setValues(bo.id,
                          R"({"settledRoom":")" + room + R"(","settledRoomWinner":)" + std::to_string(settled) + "}");
        restart();
        Rival back(*server, "mei");
        ASSERT_TRUE(back.playUntil([&] { return back.room.status == S2CRoomInfo::Over; }));
        EXPECT_EQ(back.room.winId, winner) << "bo has settled with the winner " << settled;
    }
}

// Even while the match is still starting.
TEST_F(OnlineMatch, SearchingForAnotherOpponentForfeitsTheMatch) {
    openRoom();
    mei.joinRoom(bo.room.deskNo);
    playUntil([&] { return mei.room.status == S2CRoomInfo::Starting; });
    // The search takes bo out of the room before the match runs. Mei's own report is then enough
    // for her win.
    bo.search(1);
    play(9);
    mei.report(mei.id);
    playUntil([&] { return mei.room.status == S2CRoomInfo::Over; });
    EXPECT_EQ(mei.room.winId, mei.id);
}

// Invalid messages don't affect the other player.
TEST_F(OnlineMatch, IgnoresInvalidInputAndFalseReports) {
    startMatch();
    play(8);
    // Counts the commands of both players, but bo presses nothing in this test, so any command
    // would be mei's.
    const auto pressedByMei = [&] {
        size_t count = 0;
        for (const S2CCmdData& frame : bo.frames) count += frame.cmdVec.size();
        return count;
    };
    C2SCmdRoot many, unknown;
    // Three kinds of bad input: 500 actions at once, an unknown action 18 and, below, a command
    // without actions. The raw messages add a wrong type and an unknown command number.
    many.data.frameCmdActs.assign(500, {1, 1});
    unknown.data.frameCmdActs = {{1, 18}};
    mei.send(C2SCmdRoot());
    mei.send(many);
    mei.send(unknown);
    mei.matchSocket.send(R"({"cmd":201,"data":{"frameCmdActs":"all"}})");
    mei.matchSocket.send(R"({"cmd":4711})");
    mei.report(bo.id);
    play(1);
    EXPECT_EQ(pressedByMei(), 0);

    // Mei reports a victory while bo still plays. That counts as leaving the match.
    mei.report(mei.id);
    // Mei's claim is held back at first: after 10 seconds the match still runs, and after 31 she
    // counts as gone. Her second claim changes nothing, and only bo's report decides.
    play(10);
    EXPECT_EQ(bo.room.status, S2CRoomInfo::Running);
    play(21);
    EXPECT_TRUE(bo.room.roles[1].close);
    mei.report(mei.id);
    play(15);
    EXPECT_EQ(bo.room.status, S2CRoomInfo::Running);
    bo.report(bo.id);
    playUntil([&] { return bo.room.status == S2CRoomInfo::Over; });
    EXPECT_EQ(bo.room.winId, bo.id);
}

TEST_F(OnlineMatch, RejectsUnknownPlayersAndImpossibleData) {
    // The first id belongs to nobody, the second to bo, who is signed in on a different device.
    // Both get the same answer, which doesn't reveal whether the id exists.
    for (const int id : {10000077, bo.id}) {
        WebSocketClient stranger(*server, server->matchUrl("another device"));
        stranger.send(ajson::write(C2SLoginRoot{.data = {.id = id}}));
        EXPECT_EQ(stranger.takeMessages().at(0), R"({"cmd":902,"code":1,"tip":"not signed in, or on another device"})");
        EXPECT_FALSE(stranger.isConnected());
    }
    // The failed login under bo's id must not push out his own connection.
    EXPECT_TRUE(bo.matchSocket.isConnected());
    C2SCreateDeskRoot impossible;
    impossible.data.playerData.propertyData = {12, 31, 4000};
    bo.send(impossible);
    bo.play();
    // The number is still 0 because the server opened no room for these values.
    EXPECT_EQ(bo.room.deskNo, 0);
}

TEST_F(OnlineMatch, LeagueSearchFindsPlayersOrComputers) {
    // Searches in league 2 for a fee of 200. The players start with 500 coins, which leaves the
    // 300 checked below.
    bo.search(2, 200);
    play(4);
    mei.search(2, 200);
    // Bo has waited for some time already, but mei has only just begun. The match is held back
    // until her game can show it, between 2.5 and 3.5 seconds after her search.
    play(2.5);
    EXPECT_FALSE(bo.hasOpponent) << "mei's game is still opening its screen";
    play(1);
    ASSERT_TRUE(bo.hasOpponent && mei.hasOpponent);
    EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Human);
    EXPECT_EQ(bo.opponent.role.id, mei.id);
    EXPECT_EQ(mei.opponent.role.id, bo.id);
    EXPECT_EQ(bo.account.coins(), 300);
    play(8);
    EXPECT_GT(mei.frames.size(), 0);
    bo.report(0), mei.report(mei.id);
    play(1);

    const struct {
        const char* name;
        int league, searchTime, id, rank;
        // No opponent may have arrived after `sooner` seconds, and one must be there after `later`
        // seconds.
        double sooner, later;
    } cases[] = {
        {"a new player gets the requested computer opponent", 0, computerSearchTime, 5, 1, 2.5, 4},
        {"others first wait for a player", 4, -1, -1, -1, 4.5, 6},
    };
    for (const auto& [name, league, searchTime, id, rank, sooner, later] : cases) {
        SCOPED_TRACE(name);
        C2SStartMatchRoot request;
        request.data.matchLvl = league;
        request.data.searchTime = searchTime;
        request.data.AIID = id;
        request.data.AIRank = rank;
        // More than the 300 coins bo has left. The search goes ahead all the same and takes what
        // there is, so the balance is 0 after both cases.
        request.data.goldNum = 1000;
        request.data.playerData.ranking = 600;
        // Still set from the previous match, so the wait would otherwise seem to be over at once.
        bo.hasOpponent = false;
        bo.send(request);
        play(sooner);
        EXPECT_FALSE(bo.hasOpponent);
        play(later - sooner);
        ASSERT_TRUE(bo.hasOpponent);
        EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Computer);
        // The computer's rank follows from the league: league 0 gives 1 and league 4 gives 5. The
        // requested id only counts if it isn't negative.
        EXPECT_EQ(bo.opponent.aistrategy.rank, league + 1);
        EXPECT_TRUE(id < 0 || bo.opponent.aistrategy.id == id);
        EXPECT_GT(bo.opponent.aistrategy.precision, 0);
        EXPECT_EQ(bo.opponent.role.equips.size(), 5);
        EXPECT_NEAR(double(bo.opponent.role.ranking), 600, 100);
        EXPECT_EQ(bo.account.coins(), 0);
    }
}

// The fee is paid back if the connection breaks before the game has received the opponent. The player can search again.
TEST_F(OnlineMatch, RefundsTheFeeIfTheOpponentWasNotReceived) {
    bo.search(0, 200, computerSearchTime);
    // Only the clock moves and bo's game gets no turn, so the opponent found in these 15 seconds
    // never reaches it.
    for (int i = 0; i < 15; ++i) advanceClock(1);
    EXPECT_EQ(bo.account.coins(), 300) << "the fee stays paid while the game is in the background";
    bo.matchSocket.disconnect();
    Rival back(*server, "bo");
    EXPECT_EQ(back.account.coins(), 500);
    back.search(0, 200, computerSearchTime);
    // Now the game plays along for 8 seconds and receives the opponent. From then on the fee is
    // due, and disconnecting no longer brings it back: 500 - 200 = 300.
    for (int i = 0; i < 80; ++i) advanceClock(0.1), back.play();
    EXPECT_TRUE(back.hasOpponent);
    back.matchSocket.disconnect();
    advanceClock(1);
    EXPECT_EQ(Rival(*server, "bo").account.coins(), 300);
}

// An opponent who doesn't confirm the match doesn't hold up the other player.
TEST_F(OnlineMatch, SearchSkipsOpponentsWhoDoNotConfirm) {
    mei.confirmsMatches = false;
    mei.search(1);
    bo.search(1);
    // Mei would be the natural opponent, but without her confirmation bo gets a computer within
    // 5.5 seconds.
    play(5.5);
    ASSERT_TRUE(bo.hasOpponent);
    EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Computer);
    EXPECT_FALSE(mei.hasOpponent);

    bo.search(1);
    // Mei searches anew every second, which must not make bo wait for her again and again.
    for (int i = 0; i < 9; ++i) mei.search(1), play(1);
    EXPECT_TRUE(bo.hasOpponent) << "mei starts new searches without confirming a match";
}

// A challenge between friends uses both servers.
TEST_F(OnlineMatch, FriendsMeetByInvitation) {
    makeFriends();
    const auto stateOfBo = [this] { return NetGuestInfo::State(listFriends(mei)[size_t(0)]["netState"].toInt()); };

    openRoom(true);
    const int64_t room = bo.room.deskNo;
    EXPECT_EQ(takeOperations(mei), std::vector<int>{OperationInfo::FriendChanged});
    EXPECT_EQ(stateOfBo(), NetGuestInfo::InMatch);
    // Without an invitation, a private room looks to mei as if it didn't exist.
    mei.joinRoom(room);
    playUntil([&] { return mei.refusal == S2CCreateDeskRoot::NoSuchRoom; });

    sendOperation(bo, OperationInfo::Invite, mei.id, room);
    EXPECT_EQ(takeOperations(mei), std::vector<int>{OperationInfo::Invite});
    bo.createRoom(true);
    playUntil([&] { return bo.received.size() > 2; });
    EXPECT_EQ(bo.room.deskNo, room) << "a game that logs in again stays in its room";
    mei.search(2, 200);
    // Accepting comes before joining: it opens the private room to mei and ends her search.
    sendOperation(mei, OperationInfo::AcceptInvitation, bo.id);
    mei.joinRoom(room);
    playUntil([&] { return bo.room.status == S2CRoomInfo::Starting; });
    play(8);
    EXPECT_EQ(mei.account.coins(), 500) << "accepting the invitation ends the search, which would cost coins";
    bo.report(bo.id), mei.report(0);
    play(1);
    EXPECT_EQ(stateOfBo(), NetGuestInfo::Online);
}

// Mei's game doesn't show that the room is closed, but it shows a cancelled invitation.
TEST_F(OnlineMatch, InvitationToAClosedRoomIsCancelled) {
    makeFriends();
    openRoom(true);
    sendOperation(bo, OperationInfo::Invite, mei.id, bo.room.deskNo);
    bo.send(C2SLeaveRoomRoot());
    play(0.5);
    // Discards the invitation and whatever else has arrived, so that only the reaction to the
    // attempt to join is left to check.
    takeOperations(mei);
    // Bo's game still holds the number of the room he has left. The refusal arrives on the match
    // connection, the cancelled invitation on the account connection.
    mei.joinRoom(bo.room.deskNo);
    playUntil([&] { return mei.refusal == S2CCreateDeskRoot::RoomIsClosed; });
    EXPECT_EQ(takeOperations(mei), std::vector<int>{OperationInfo::CancelInvitation});
}
