/*
 * Exchanges frames with the client by hand to check two things: that several commands travel in
 * one mixed message and their replies are handed back by command number, and that a stopped server
 * clock runs again after the next message.
 */
#include "dormant/commands/SocketSendMsgUtils_MixedProtocol.h"
#include "dormant/helpers/Days.h"
#include "tests/net/Frames.h"

TEST_F(Frames, holdSeveralCommandsByTheirNumbers) {
    using Family = SocketSendMsgUtils_MixedProtocol;
    // The first case passes 401 before 302, yet 302 comes first in both the frame and the replies.
    // The answer leaves out 401, which is heard with an empty reply; a failed request yields "0"
    // without replies.
    const struct {
        Family::Commands commands;
        std::string data, answer, heard;
    } cases[] = {
        {{{"401", R"({"a":1})"}, {"302", "{}"}},
         R"({"302":{},"401":{"a":1}})",
         R"("code":0,"data":{"302":{"coinsNum": 5}})",
         R"(1 302={"coinsNum":5} 401=)"},
        {{{"302", "{}"}}, R"({"302":{}})", R"("code":100)", "0"},
        {{}, "{}", R"("code":0,"data":{})", "1"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.data);
        // Restarting the count at 10000 gives the request in each case the id 10001, which the
        // answer has to repeat.
        line().initMsgIdWhenLoginSucceed(10000, "");
        heard.clear();
        Family::sendMsg_MixedProtocol("mixed", each.commands, [this](bool succeeded, const Family::Commands& replies) {
            heard = std::to_string(succeeded);
            for (const auto& [command, reply] : replies) heard += " " + command + "=" + reply;
        });
        const std::string header = R"({"header":{"cmd":"800","event_name":"mixed"},)";
        EXPECT_TRUE(nextFrame().starts_with(header + "\"data\":" + each.data + ",\"msgId\":10001,"));
        say(header + each.answer + ",\"msgId\":10001}");
        EXPECT_EQ(heard, each.heard);
    }
}

TEST_F(Frames, wakeAClockThatWasStopped) {
    const auto passed = [this] {
        const double before = NetTimerCenter::getInstance()->getTimeSince1970InSeconds();
        seconds(3);
        return NetTimerCenter::getInstance()->getTimeSince1970InSeconds() - before;
    };
    pauseServerClock();
    EXPECT_EQ(passed(), 0);
    say("{}");
    EXPECT_NEAR(passed(), 3, 1.1);
}
