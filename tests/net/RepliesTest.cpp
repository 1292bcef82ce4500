/*
 * Checks how the game's connection pairs requests with replies, first against a scripted peer and
 * then against the real server. Named callbacks append their name to callbackLog, with an
 * exclamation mark on failure, so one string shows which ran, in what order and how they ended.
 * Requests made between startCollect and endCollect go out together as one message, and each still
 * gets its own result.
 */
#include "NetSystem/NetModels/Chests.h"
#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/connection/NetTimerCenter.h"
#include "kit/KeyValueStore.h"
#include "tests/net/ScriptedServerTest.h"

using namespace NetModelSpace;

// ---- Scripted server

TEST_F(ScriptedServerTest, RequestsAndRepliesMatchTheProtocol) {
    ChestHolder slot;
    slot.holderId = 1;
    SocketSendMsgUtils_abstract::ask<UserChestInfoModel>(
        command::startUnlocking, "unlock", slot, [this](bool succeeded, const UserChestInfoModel& chest) {
            callbackLog = std::to_string(succeeded) + " " + std::to_string(chest.chestId);
        });
    // The fixture starts the message numbers at 10000, so the first request carries 10001. The
    // whole text is compared, so even another order of fields fails here.
    EXPECT_EQ(nextRequest(), R"({"header":{"cmd":"304","event_name":"unlock"},"data":{"holderId":1,"openChestType":0},)"
                             R"("msgId":10001,"cs":"ee2baed4d51ccd05991761fe7432613d","roll":1})");
    peer.send(R"({"header":{"cmd":"304","event_name":"unlock"},"code":0,"time":1700000000,"msgId":10001,"data":)"
              R"({"holderId":1,"hasChest":true,"startOpenTime":1700000000,"chestId":201,"rankLvl":0,"isUnlocked":true,)"
              R"("diamondNum":0}})");
    pollUntil([this] { return callbackLog == "1 201"; });
    EXPECT_EQ(int(NetTimerCenter::getInstance()->getTimeSince1970InSeconds()), 1699999999);

    callbackLog.clear();
    // Starts without an end between them nest, and their names are joined to the event name of the
    // one batch that is sent.
    for (const char* name :
         {"openChest_network", "distributeAwards_network", "addCoin_network", "distributeEquipPieces_network"}) {
        connection().startCollect(name);
    }
    const auto send = [this](const char* cmd, const char* name, const std::string& data) {
        SocketSendMsgUtils_abstract::ask<std::string>(
            cmd, name, data, [=, this](bool, const std::string& reply) { callbackLog += name + reply + " "; });
    };
    send(command::openChest, "_e1_201", R"({"holderId":1,"openChestType":100})");
    send(command::addToBalance, "chest", R"({"CoinsNum":150})");
    send(command::changeEquips, "eventX",
         R"({"userEquipHeads":{"sz":0,"ms":[]},"userEquipBodys":{"sz":0,"ms":[]},"userEquipFoots":{"sz":0,"ms":[]},)"
         R"("userEquipRackets":{"sz":2,"ms":[[0,0,1,40,0],[3,0,3,30,1]]},"userEquipSuits":{"sz":0,"ms":[]},)"
         R"("userSkillNews":{"sz":0,"ms":[]}})");
    // These ends close inner levels only. The fourth one matches the first start and sends the
    // batch.
    for (int i = 0; i < 3; ++i) connection().endCollect();
    connection().endCollect(logCallback("all"));
    // Each entry's event name gets its position in the batch appended: chest at 1 becomes chest1,
    // and _e1_201 at 0 becomes _e1_2010. The entries have no msgId of their own; the batch takes
    // the next one, 10002.
    EXPECT_EQ(
        nextRequest(),
        R"({"header":{"cmd":"801","event_name":"openChest_networkdistributeAwards_networkaddCoin_networkdistributeEquipPieces_network"},)"
        R"("data":[{"header":{"cmd":"302","event_name":"_e1_2010"},"data":{"holderId":1,"openChestType":100}},)"
        R"({"header":{"cmd":"206","event_name":"chest1"},"data":{"CoinsNum":150}},)"
        R"({"header":{"cmd":"751","event_name":"eventX2"},"data":{"userEquipHeads":{"sz":0,"ms":[]},)"
        R"("userEquipBodys":{"sz":0,"ms":[]},"userEquipFoots":{"sz":0,"ms":[]},)"
        R"("userEquipRackets":{"sz":2,"ms":[[0,0,1,40,0],[3,0,3,30,1]]},"userEquipSuits":{"sz":0,"ms":[]},)"
        R"("userSkillNews":{"sz":0,"ms":[]}}}],"msgId":10002,"cs":"38bae979795062adbe2aaed65900ea29","roll":4})");
    peer.send(
        R"({"header":{"cmd":"801","event_name":"openChest_networkdistributeAwards_networkaddCoin_networkdistributeEquipPieces_network"},)"
        R"("code":0,"time":1700000003,"msgId":10002,"data":[{"header":{"cmd":"302","event_name":"_e1_2010"},"code":0,)"
        R"("data":{"costDiamonds":0}},{"header":{"cmd":"206","event_name":"chest1"},"code":0,"data":{"status":true}},)"
        R"({"header":{"cmd":"751","event_name":"eventX2"},"code":0,"data":{"status":true}}]})");
    pollUntil([this] { return callbackLog.ends_with("all "); });
    EXPECT_EQ(callbackLog, R"(_e1_201{"costDiamonds":0} chest{"status":true} eventX{"status":true} all )");
}

// Each case makes a new request and answers it with one odd frame. An empty expected log means
// that the callback must not run, for instance because the number 9999 doesn't match the request
// or the data can't be read. A failure is reported where a matching reply carries an error code or
// no data.
TEST_F(ScriptedServerTest, MalformedMessagesAreIgnoredOrReportAFailure) {
    const std::string header = R"({"header":{"cmd":"206","event_name":"gift"},)";
    // The 100,000 brackets test deep nesting, where a parser that recurses without a limit would
    // run out of stack. The frame with a million characters is valid, and its size and extra field
    // must not keep the gift from succeeding.
    const struct {
        std::string frame, expectedLog;
    } cases[] = {
        {"{", ""},
        {std::string(100'000, '['), ""},
        {"[]", ""},
        {R"({"header":7,"code":0})", ""},
        {R"({"header":{"cmd":206,"event_name":"gift"},"code":0,"msgId":10001,"data":{"status":true}})", ""},
        {header + R"("msgId":10001,"data":{"status":true}})", ""},
        {header + R"("code":0,"msgId":9999,"data":{"status":true}})", ""},
        {R"({"header":{"cmd":"","event_name":"gift"},"code":0,"data":{}})", ""},
        {R"({"header":{"cmd":"2000","event_name":""},"code":0,"data":[1]})", ""},
        {header + R"("code":0,"msgId":10001,"data":{"status":true,"more":[")" + std::string(1'000'000, 'x') + "\"]}}",
         "gift "},
        {header + R"("code":0,"msgId":10001,"data":{"status":[]}})", ""},
        {header + R"("code":0,"msgId":10001})", "gift! "},
        {header + R"("code":100,"msgId":10001,"data":{}})", "gift! "},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.frame.substr(0, 100));
        callbackLog.clear();
        // Back to 10000, so that the request of every case gets 10001, the number in the matching
        // frames.
        connection().initMsgIdWhenLoginSucceed(10000, "");
        addCurrency("gift", "CoinsNum", 1, logCallback("gift"));
        // Returns after a later message has been read, so an empty log means ignored and not just
        // late.
        sendToGame(each.frame);
        EXPECT_EQ(callbackLog, each.expectedLog);
    }
    // Left by the case whose status is an array; the two cases after it don't overwrite the text.
    EXPECT_EQ(KeyValueStore::getText("errorDataString"), R"({"status":[]})")
        << "unreadable data must be kept for the report to the server";
}

// An entry without a usable answer fails by itself, while the callback of the batch follows the
// code of the whole reply: with data for a alone, b fails and both still succeeds.
TEST_F(ScriptedServerTest, EveryCallbackOfABatchRuns) {
    const std::string batch = R"({"header":{"cmd":"801","event_name":"both"},"msgId":10001,)",
                      first = R"({"header":{"cmd":"206","event_name":"a0"},"code":0,"data":{"status":true}})";
    const std::map<std::string, std::string> cases = {{R"("code":0,"data":[)" + first + "]}", "a b! both "},
                                                      {R"("code":0,"data":[7,{}]})", "a! b! both "},
                                                      {R"("code":100})", "a! b! both! "}};
    for (const auto& [answer, expected] : cases) {
        SCOPED_TRACE(answer);
        callbackLog.clear();
        connection().initMsgIdWhenLoginSucceed(10000, "");
        connection().startCollect("both");
        addCurrency("a", "CoinsNum", 1, logCallback("a"));
        addCurrency("b", "CoinsNum", 1, logCallback("b"));
        connection().endCollect(logCallback("both"));
        sendToGame(batch + answer);
        EXPECT_EQ(callbackLog, expected);
    }
}

// ---- Real server

TEST_F(ClientServerTest, EveryRequestGetsItsOwnReply) {
    signIn();
    const auto buy = [this](
                         const std::string& name, int coins, const std::function<void()>& onDone = [] {}) {
        // Every purchase uses this same batch name, so two in flight can't be told apart by it.
        connection().startCollect("buy");
        addCurrency(name, "CoinsNum", -coins, logCallback(name));
        addCurrency(name, "DiamondsNum", 1, logCallback(name));
        connection().endCollect([=, this](bool succeeded) {
            logCallback("buy-" + name)(succeeded);
            onDone();
        });
    };
    // The server keeps the balances from case to case, so the numbers run on from 500 coins and 50
    // diamonds: 1 + 2 gives 503, two purchases of 10 leave 483 and 52, then the one for 1000 takes
    // nothing and the one for 3 leaves 480 and 53.
    const struct {
        const char* name;
        std::function<void()> act;
        std::string expectedLog;
        int coins, diamonds;
    } cases[] = {
        {"two requests at once",
         [&] {
             addCurrency("a", "CoinsNum", 1, logCallback("a"));
             addCurrency("b", "CoinsNum", 2, logCallback("b"));
         },
         "a b ", 503, 50},
        {"two batches of the same name", [&] { buy("a", 10), buy("b", 10); }, "a a buy-a b b buy-b ", 483, 52},
        {"an unaffordable batch changes nothing", [&] { buy("a", 1000), buy("b", 3); }, "a! a! buy-a! b b buy-b ", 480,
         53},
        {"a callback that sends the same batch again", [&] { buy("a", 10, [&] { buy("b", 10); }); },
         "a a buy-a b b buy-b ", 460, 55},
        {"an empty batch beside another one",
         [&] {
             // Still unanswered when the empty batch ends, which has nothing to wait for and so
             // reports first.
             buy("a", 10);
             connection().startCollect("empty");
             connection().endCollect(logCallback("empty"));
         },
         "empty a a buy-a ", 450, 56},
        {"nested batches",
         [&] {
             connection().startCollect("outer");
             addCurrency("x", "CoinsNum", 10, logCallback("x"));
             // Its end closes only the inner level, so the purchase is answered along with x,
             // before outer reports.
             buy("a", 10);
             connection().endCollect(logCallback("outer"));
             EXPECT_EQ(callbackLog, "");
         },
         "x a a buy-a outer ", 450, 57},
        {"an end without a start", [&] { connection().endCollect(logCallback("late")); }, "late! ", 450, 57},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.name);
        callbackLog.clear();
        each.act();
        waitUntil([&] { return callbackLog.size() >= each.expectedLog.size(); });
        // Gives a callback that runs once too often the time to show up in the log.
        waitSeconds(0.2f);
        EXPECT_EQ(callbackLog, each.expectedLog);
        EXPECT_EQ(balance("CoinsNum"), each.coins);
        EXPECT_EQ(balance("DiamondsNum"), each.diamonds);
        EXPECT_EQ(NetRequestAnim_singleton::getInstance()->getCountOfRequest(), 0) << "the spinner must close";
        if (findVisible("YES")) tap("YES");
        restartGame();
        signIn();
    }
}
