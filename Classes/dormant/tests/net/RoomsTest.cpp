// Messages to the match server that the game never sends.

#include "NetSystem/connection/HttpDataManager.h"
#include "dormant/rooms/CheckReports.h"
#include "dormant/rooms/TestLine.h"
#include "online/VSCmdCenter.h"
#include "tests/engine/Peers.h"
#include "tests/net/Online.h"

using Rooms = Online;

TEST_F(Rooms, DevicesCompareTheirMatches) {
    WebSocketPeer other;
    HttpDataManager::getServerListMap() = {{server->socketUrl(), other.url()}};
    startSession();
    VSCmdCenter& center = *VSCmdCenter::getInstance();
    center.loginAndInit();
    const auto hear = [&](size_t messages) {
        playUntil([&] { return other.poll(), other.received.size() >= messages; });
        return std::exchange(other.received, {});
    };
    hear(1);
    pushCheckSum(77, 5);
    for (int i = 0; i < 5; ++i) pushCheckLog(5, fToStr(1 / 3.0f));
    center.sendCmdOnce();  // sends nothing: no input, and fewer than six logs
    sendCheckError({{7, "later"}, {6, "first"}});
    pushCheckLog(5, "");
    center.sendCmdOnce();
    const std::vector<std::string> said = hear(2);
    const std::string begin = R"({"cmd":201,"data":{"host":false,"acts":[],"frameCmdActs":[],"checkSumDatas":[)";
    EXPECT_EQ(said[0], begin + R"(],"keyLogs":[{"frameId":6,"logs":"first"},{"frameId":7,"logs":"later"}]}})");
    const std::string sum = R"({"checkSum":77,"frameId":5}],"keyLogs":[{"frameId":5,"logs":"0.333333"})";
    EXPECT_TRUE(said[1].starts_with(begin + sum)) << said[1];
}

TEST(TestLine, TellsWhoeverStillHears) {
    TestLine line("");
    std::string heard;
    for (const char* const name : {"one ", "two "}) {
        for (const int command : {1004, 1006}) line.AddReceiveCallBack(command, [&, name](auto&) { heard += name; });
    }
    line.TestEvent();
    line.RemoveReceiveCallBack(1004);
    line.TestEvent();
    EXPECT_EQ(heard, "one two ");
    line.DisPath(1006, "");
    line.ClearReceiveCallBack();
    line.DisPath(1006, "");
    EXPECT_EQ(heard, "one two one two ");
}
