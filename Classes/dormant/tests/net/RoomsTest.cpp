// Messages to the match server that the game never sends.

#include "NetSystem/connection/HttpDataManager.h"
#include "dormant/rooms/DesyncReports.h"
#include "dormant/rooms/TestVSWebSocket.h"
#include "online/VSCmdCenter.h"
#include "tests/engine/Peers.h"
#include "tests/net/ClientServerTest.h"

using Rooms = ClientServerTest;

TEST_F(Rooms, ChecksumsAndLogsReachTheMatchServer) {
    WebSocketPeer matchServer;
    // Maps the address of the game server to the local peer, so that the match connection made
    // below arrives there.
    HttpDataManager::getServerListMap() = {{server->socketUrl(), matchServer.url()}};
    startSession();
    VSCmdCenter& center = *VSCmdCenter::getInstance();
    center.loginAndInit();
    const auto receive = [&](size_t messages) {
        // The comma polls the peer before its messages are counted; without the poll nothing would
        // arrive.
        waitUntil([&] { return matchServer.poll(), matchServer.received.size() >= messages; });
        // Hands over the messages and leaves the list empty, so the next call counts from zero.
        return std::exchange(matchServer.received, {});
    };
    // Drops the message sent at login, so that index 0 below is the error report.
    receive(1);
    pushCheckSum(77, 5);
    for (int i = 0; i < 5; ++i) pushCheckLog(5, fToStr(1 / 3.0f));
    center.sendCmdOnce();  // sends nothing: no input, and fewer than six logs
    sendCheckError({{7, "later"}, {6, "first"}});
    // The sixth log makes the next call send. The error report went out before it and left the
    // waiting checksum and logs alone, which is why they appear in the second message.
    pushCheckLog(5, "");
    center.sendCmdOnce();
    const std::vector<std::string> messages = receive(2);
    const std::string begin = R"({"cmd":201,"data":{"host":false,"acts":[],"frameCmdActs":[],"checkSumDatas":[)";
    EXPECT_EQ(messages[0], begin + R"(],"keyLogs":[{"frameId":6,"logs":"first"},{"frameId":7,"logs":"later"}]}})");
    const std::string sum = R"({"checkSum":77,"frameId":5}],"keyLogs":[{"frameId":5,"logs":"0.333333"})";
    EXPECT_TRUE(messages[1].starts_with(begin + sum)) << messages[1];
}

TEST(TestVSWebSocket, CallsOnlyTheRemainingHandlers) {
    TestVSWebSocket socket("");
    std::string calls;
    constexpr int roomState = 1004, roomLeft = 1006;
    for (const char* const name : {"one ", "two "}) {
        // The name is captured by value because the handlers run after the loop variable is gone.
        for (const int command : {roomState, roomLeft})
            socket.AddReceiveCallBack(command, [&, name](auto&) { calls += name; });
    }
    socket.TestEvent();
    socket.RemoveReceiveCallBack(roomState);
    // Adds nothing to the text, although the handlers of the other command are still registered:
    // the test event concerns the room state.
    socket.TestEvent();
    EXPECT_EQ(calls, "one two ");
    socket.DisPath(roomLeft, "");
    socket.ClearReceiveCallBack();
    socket.DisPath(roomLeft, "");
    EXPECT_EQ(calls, "one two one two ");
}
