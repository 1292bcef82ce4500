#include <cmath>

#include "NetSystem/NetModels/Friends.h"
#include "tests/server/Rival.h"
#include "tests/server/ServerTest.h"

using NetModelSpace::InviteVs;
using NetModelSpace::OperationInfo;

// Fixture with two scripted players, and a match server on a clock that moves by frames.
class Matches : public ServerTest {
protected:
    void play(double seconds) {
        for (int i = 0; i < int(std::lround(seconds * 12)); ++i) {
            pass(1 / 12.0);
            for (Rival* const each : {&bo, &mei}) each->play();
        }
    }
    // Exchanges messages without advancing the clock.
    void playUntil(const std::function<bool()>& test) {
        ASSERT_TRUE(bo.playUntil([&] { return mei.play(), test(); }));
    }
    void openRoom(bool isPrivate = false) {
        bo.createRoom(isPrivate);
        playUntil([&, last = bo.room.deskNo] { return bo.room.deskNo > last; });
    }
    void startMatch() {
        openRoom();
        mei.joinRoom(bo.room.deskNo);
        playUntil([&] { return mei.room.roles.size() == 2; });
        playUntil([&] { return bo.room.status == S2CRoomInfo::Starting; });
        play(1.5);
        ASSERT_EQ(mei.room.status, S2CRoomInfo::Running);
    }
    void ask(Rival& rival, OperationInfo::EN_OPERATION_TYPE type, int other, int64_t room = 0) {
        OperationInfo deed(type, other);
        deed.inviteVs.roomId = room;
        rival.account.ask("2000", ajson::write(deed));
    }

    Rival bo{*server, "bo"}, mei{*server, "mei"};
};

TEST_F(Matches, AreTheSameForBoth) {
    startMatch();
    EXPECT_TRUE(bo.frames.empty()) << "the games are still opening";
    play(6);
    EXPECT_GT(bo.frames.size(), 0);
    for (int i = 0; i < 60; ++i) {
        if (i % 3 == 0) bo.press(i % 18);
        if (i % 4 == 0) mei.press(-1);
        play(1 / 12.0);
    }
    play(0.5);
    ASSERT_EQ(ajson::write(bo.frames), ajson::write(mei.frames));
    int64_t id = 0;
    size_t ofBo = 0, ofMei = 0;
    for (const S2CCmdData& frame : bo.frames) {
        EXPECT_EQ(frame.frameId, ++id);
        for (const C2SCmd& each : frame.cmdVec) (each.host ? ofBo : ofMei) += each.frameCmdActs.size();
    }
    EXPECT_EQ(ofBo, 20);
    EXPECT_EQ(ofMei, 15);

    // Frames keep pace with the clock, also after the server was busy.
    const double start = now;
    const size_t before = bo.frames.size();
    pass(3.3);
    play(60);
    EXPECT_NEAR(double(bo.frames.size() - before), (now - start) * 12, 1);
}

TEST_F(Matches, WaitForWhoeverIsAway) {
    startMatch();
    play(8);
    const size_t before = bo.frames.size();
    mei.line.hangUp();
    playUntil([&] { return bo.room.roles[1].close; });
    play(20);
    EXPECT_EQ(bo.frames.size(), before);

    Rival back(*server, "mei");
    playUntil([&] { return !bo.room.roles[1].close; });
    ASSERT_TRUE(back.playUntil([&] { return back.room.status == S2CRoomInfo::Running; }));
    back.say(C2SHistory{.data = {1}});
    ASSERT_TRUE(back.playUntil([&] { return back.frames.size() == before; }));
    play(1);
    back.play();
    EXPECT_NEAR(double(bo.frames.size() - before), 12, 1);
    EXPECT_EQ(ajson::write(bo.frames), ajson::write(back.frames));
}

TEST_F(Matches, AreNotHeldUpByWhoeverGoesAndComes) {
    startMatch();
    mei.line.hangUp();
    for (int time = 1; time <= 6; ++time) {
        play(13);
        Rival back(*server, "mei");
        play(0.5);
        EXPECT_EQ(bo.room.roles[1].close, time == 6);
    }
}

// Each game reports for itself, the winner with his id.
TEST_F(Matches, EndAsBothReport) {
    constexpr int himself = 1, nobody = 0, nothing = -1;
    const struct {
        const char* say;
        int ofBo, ofMei;
        double after;
        int winner;  // 0 bo, 1 mei, -1 nobody
    } cases[] = {
        {"bo has won", himself, nobody, 0, 0},
        {"mei has won", nobody, himself, 0, 1},
        {"both say so", himself, himself, 0, 0},
        {"nobody says so", nobody, nobody, 0, -1},
        {"mei goes on, though bo has lost", nobody, nothing, 31, 1},
    };
    for (const auto& [say, ofBo, ofMei, after, winner] : cases) {
        SCOPED_TRACE(say);
        startMatch();
        play(7);
        if (ofBo != nothing) bo.report(ofBo * bo.id);
        if (ofMei != nothing) mei.report(ofMei * mei.id);
        play(after);
        playUntil([&] { return mei.room.status == S2CRoomInfo::Over; });
        EXPECT_EQ(mei.room.winId, winner < 0 ? 0 : winner ? mei.id : bo.id);
        bo.report(0), mei.report(0);  // the answer of real games
        play(1);
    }
}

TEST_F(Matches, AreWonByWhoeverStays) {
    startMatch();
    play(7);
    mei.line.hangUp();
    play(15);
    bo.report(bo.id);
    playUntil([&] { return bo.room.status == S2CRoomInfo::Over; });
    EXPECT_EQ(bo.room.winId, bo.id);
    // The server reports the result to mei until she has settled it, also after a restart.
    for (Rival* const each : {&bo, &mei}) each->line.moveServer = each->account.moveServer = nullptr;
    for (const bool isSettled : {false, false, true}) {
        if (isSettled) server->setValues(mei.id, R"({"settledRoom":")" + std::to_string(bo.room.deskNo) + "\"}");
        restart();
        Rival back(*server, "mei");
        EXPECT_EQ(back.playUntil([&] { return back.room.status == S2CRoomInfo::Over; }), !isSettled);
        EXPECT_EQ(back.room.winId, isSettled ? 0 : bo.id);
    }
}

// Games ignore a match with a lower number than their last one.
TEST_F(Matches, AreNumberedUpwardsWhenTheClockIsSetBack) {
    startMatch();
    const int64_t last = bo.room.deskNo;
    server->setValues(bo.id, R"({"settledRoom":")" + std::to_string(last) + "\"}");
    for (Rival* const each : {&bo, &mei}) each->line.moveServer = each->account.moveServer = nullptr;
    restart();
    server->shiftClock(-3600);
    Rival back(*server, "bo");
    back.createRoom();
    ASSERT_TRUE(back.playUntil([&] { return back.room.deskNo; }));
    EXPECT_GT(back.room.deskNo, last);
}

// If bo has settled the match before the restart, the same result holds for mei.
TEST_F(Matches, EndAlikeForBothWhenTheServerStartsAnew) {
    startMatch();
    for (Rival* const each : {&bo, &mei}) each->line.moveServer = each->account.moveServer = nullptr;
    const std::string room = std::to_string(bo.room.deskNo);
    const std::pair<int, int> ends[] = {{bo.id, bo.id}, {0, mei.id}, {S2CRoomInfo::nobody, S2CRoomInfo::nobody}};
    for (const auto& [settled, winner] : ends) {
        server->setValues(bo.id,
                          R"({"settledRoom":")" + room + R"(","settledRoomWinner":)" + std::to_string(settled) + "}");
        restart();
        Rival back(*server, "mei");
        ASSERT_TRUE(back.playUntil([&] { return back.room.status == S2CRoomInfo::Over; }));
        EXPECT_EQ(back.room.winId, winner);
    }
}

// Also while the room is still starting the match.
TEST_F(Matches, AreGivenUpByWhoeverGoesElsewhere) {
    openRoom();
    mei.joinRoom(bo.room.deskNo);
    playUntil([&] { return mei.room.status == S2CRoomInfo::Starting; });
    bo.search(1);
    play(9);
    mei.report(mei.id);
    playUntil([&] { return mei.room.status == S2CRoomInfo::Over; });
    EXPECT_EQ(mei.room.winId, mei.id);
}

// Invalid messages don't affect the other player.
TEST_F(Matches, AreSafeFromCheaters) {
    startMatch();
    play(8);
    const auto pressedByMei = [&] {
        size_t count = 0;
        for (const S2CCmdData& frame : bo.frames) count += frame.cmdVec.size();
        return count;
    };
    C2SCmdRoot many, unknown;
    many.data.frameCmdActs.assign(500, {1, 1});
    unknown.data.frameCmdActs = {{1, 18}};
    mei.say(C2SCmdRoot());
    mei.say(many);
    mei.say(unknown);
    mei.line.send(R"({"cmd":201,"data":{"frameCmdActs":"all"}})");
    mei.line.send(R"({"cmd":4711})");
    mei.report(bo.id);
    play(1);
    EXPECT_EQ(pressedByMei(), 0);

    // Mei reports a victory while bo still plays. That counts as leaving the match.
    mei.report(mei.id);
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

TEST_F(Matches, BelieveNobodyWhoIsNotSignedIn) {
    for (const int id : {10000077, bo.id}) {
        Line stranger(*server, server->matchUrl("another device"));
        stranger.send(ajson::write(C2SLoginRoot{.data = {.id = id}}));
        EXPECT_EQ(stranger.take().at(0), R"({"cmd":902,"code":1,"tip":"not signed in, or on another device"})");
        EXPECT_FALSE(stranger.isConnected());
    }
    EXPECT_TRUE(bo.line.isConnected());
    C2SCreateDeskRoot strong;
    strong.data.playerData.propertyData = {12, 31, 4000};
    bo.say(strong);
    bo.play();
    EXPECT_EQ(bo.room.deskNo, 0);
}

TEST_F(Matches, FindOpponentsInTheLeagues) {
    bo.search(2, 200);
    play(4);
    mei.search(2, 200);
    play(2.5);
    EXPECT_FALSE(bo.hasFound) << "mei's screen is not ready";
    play(1);
    ASSERT_TRUE(bo.hasFound && mei.hasFound);
    EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Human);
    EXPECT_EQ(bo.opponent.role.id, mei.id);
    EXPECT_EQ(mei.opponent.role.id, bo.id);
    EXPECT_EQ(bo.account.coins(), 300);
    play(8);
    EXPECT_GT(mei.frames.size(), 0);
    bo.report(0), mei.report(mei.id);
    play(1);

    const struct {
        const char* say;
        int league, searchTime, id, rank;
        double sooner, later;
    } cases[] = {
        {"a newcomer gets the one he asks for", 0, 3, 5, 1, 2.5, 4},
        {"others wait for players first", 4, -1, -1, -1, 4.5, 6},
    };
    for (const auto& [say, league, searchTime, id, rank, sooner, later] : cases) {
        SCOPED_TRACE(say);
        C2SStartMatchRoot asked;
        asked.data.matchLvl = league;
        asked.data.searchTime = searchTime;
        asked.data.AIID = id;
        asked.data.AIRank = rank;
        asked.data.goldNum = 1000;
        asked.data.playerData.ranking = 600;
        bo.hasFound = false;
        bo.say(asked);
        play(sooner);
        EXPECT_FALSE(bo.hasFound);
        play(later - sooner);
        ASSERT_TRUE(bo.hasFound);
        EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Computer);
        EXPECT_EQ(bo.opponent.aistrategy.rank, league + 1);
        EXPECT_TRUE(id < 0 || bo.opponent.aistrategy.id == id);
        EXPECT_GT(bo.opponent.aistrategy.precision, 0);
        EXPECT_EQ(bo.opponent.role.equips.size(), 5);
        EXPECT_NEAR(double(bo.opponent.role.ranking), 600, 100);
        EXPECT_EQ(bo.account.coins(), 0);
    }
}

// The fee is paid back if the connection breaks before the player has been told his opponent. He can search again.
TEST_F(Matches, CostNothingWhoeverHasNotHeardOfHisOpponent) {
    constexpr int wantsComputer = 3;
    bo.search(0, 200, wantsComputer);
    for (int i = 0; i < 15; ++i) pass(1);
    EXPECT_EQ(bo.account.coins(), 300) << "a game in the background says nothing, and plays the match later";
    bo.line.hangUp();
    Rival back(*server, "bo");
    EXPECT_EQ(back.account.coins(), 500);
    back.search(0, 200, wantsComputer);
    for (int i = 0; i < 80; ++i) pass(0.1), back.play();
    EXPECT_TRUE(back.hasFound);
    back.line.hangUp();
    pass(1);
    EXPECT_EQ(Rival(*server, "bo").account.coins(), 300);
}

// An opponent who doesn't confirm the match doesn't hold up the other player.
TEST_F(Matches, AreNotHeldUpByWhoeverIsGone) {
    mei.answersRooms = false;
    mei.search(1);
    bo.search(1);
    play(5.5);
    ASSERT_TRUE(bo.hasFound);
    EXPECT_EQ(bo.opponent.matchType, S2CStartMatchData::Computer);
    EXPECT_FALSE(mei.hasFound);

    bo.search(1);
    for (int i = 0; i < 9; ++i) mei.search(1), play(1);
    EXPECT_TRUE(bo.hasFound) << "mei searches again and again";
}

// A challenge between friends uses both servers.
TEST_F(Matches, BringFriendsTogether) {
    const auto operations = [](Rival& rival) {
        std::vector<int> all;
        for (const Json& news : rival.account.news()) {
            all.push_back(news["data"]["operationInfo"]["operationType"].toInt());
        }
        return all;
    };
    const std::string friends = R"({"friendsType":0,"fromIndex":0,"iCount":50})";
    ask(bo, OperationInfo::AskForFriendship, mei.id);
    ask(mei, OperationInfo::AcceptFriendship, bo.id);
    for (Rival* const each : {&bo, &mei}) each->account.ask("2010", friends);
    operations(bo), operations(mei);
    const auto stateOfBo = [&] {
        return mei.account.ask("2010", friends)["data"]["netGuestInfos"][size_t(0)]["netState"].toInt();
    };

    openRoom(true);
    const int64_t room = bo.room.deskNo;
    EXPECT_EQ(operations(mei), std::vector<int>{OperationInfo::FriendChanged});
    EXPECT_EQ(stateOfBo(), 200);
    mei.joinRoom(room);
    playUntil([&] { return mei.refusal == S2CCreateDeskRoot::NoSuchRoom; });

    ask(bo, OperationInfo::Invite, mei.id, room);
    EXPECT_EQ(operations(mei), std::vector<int>{OperationInfo::Invite});
    bo.createRoom(true);
    playUntil([&] { return bo.heard.size() > 2; });
    EXPECT_EQ(bo.room.deskNo, room) << "his game has logged in once more";
    mei.search(2, 200);
    ask(mei, OperationInfo::AcceptInvitation, bo.id);
    mei.joinRoom(room);
    playUntil([&] { return bo.room.status == S2CRoomInfo::Starting; });
    play(8);
    EXPECT_EQ(mei.account.coins(), 500) << "she pays for an opponent whom she doesn't want any more";
    bo.report(bo.id), mei.report(0);
    play(1);
    EXPECT_EQ(stateOfBo(), 100);

    // The invitation is cancelled before mei enters. Her game doesn't show the refused room, but this message.
    openRoom(true);
    ask(bo, OperationInfo::Invite, mei.id, bo.room.deskNo);
    bo.say(C2SLeaveRoomRoot());
    play(0.5);
    operations(mei);
    mei.joinRoom(bo.room.deskNo);
    playUntil([&] { return mei.refusal == S2CCreateDeskRoot::RoomIsClosed; });
    EXPECT_EQ(operations(mei), std::vector<int>{OperationInfo::CancelInvitation});
}
