/*
 * Sends commands to a server and checks the models, values and log texts that come back. The first
 * group uses the test server, which keeps data, so a test usually writes something, changes it and
 * reads it back. The second group plays the server itself: it inspects the exact request and hands
 * a prepared answer to the game. Callbacks record their results in a shared log, and waiting for
 * its text puts the asynchronous steps in order.
 */
#include <algorithm>
#include <sstream>

#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "dormant/commands/FormerEquipment.h"
#include "dormant/commands/NetModel_Login.h"
#include "dormant/commands/PlayerCommands.h"
#include "dormant/commands/SocketSendMsgUtils_GetAIData.h"
#include "dormant/commands/SocketSendMsgUtils_GetDbFile.h"
#include "dormant/commands/SocketSendMsgUtils_MixedProtocol.h"
#include "dormant/commands/SocketSendMsgUtils_UserLevelInfo.h"
#include "dormant/commands/SocketSendMsgUtils_queryAccountInfo.h"
#include "dormant/commands/StoredValues.h"
#include "dormant/helpers/Dates.h"
#include "dormant/tests/net/Dormant.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"
#include "tests/net/ScriptedServerTest.h"
#include "tests/server/CommandNumbers.h"

using namespace NetModelSpace;

TEST_F(Dormant, ServerAnswersCommandsThatTheGameNeverSends) {
    using Levels = SocketSendMsgUtils_UserLevelInfo;
    std::vector<UserLevelInfo> rows(2);
    // The rows are sent with ID 3 before ID 1 but are expected back in the order of their IDs. The
    // first one leaves its state at the default, which comes back as 0.
    rows[0].ID = 3;
    rows[1].ID = 1;
    rows[1].FinishState = 2;
    Levels::sendMsg_UserTrophy_updateModels("levels", "Trophies", 0, rows, logCallback("stored"));
    waitForLog("stored ");
    Levels::sendMsg_UserLevelInfo_getModelsArray("levels", "Trophies", 0, [this](bool, const Levels::Rows& levels) {
        for (const UserLevelInfo& level : levels)
            callbackLog += std::to_string(level.ID) + ":" + std::to_string(level.FinishState) + " ";
    });
    waitForLog("1:2 3:0 ");

    SocketSendMsgUtils_GetDbFile::sendMsg_GetDbFile("file", 360, [this](bool, const GetDbFile_s2c& file, int code) {
        // Records the version together with the result code, so one text checks both. The mixed
        // message below must bring the same version in the reply to its command 1201.
        callbackLog = std::to_string(file.latestDBVersion) + " " + std::to_string(code);
    });
    waitForLog("506 0");
    SocketSendMsgUtils_queryAccountInfo::sendMsg_queryAccountInfoByImei(
        "accounts", "an unknown device", [this](bool succeeded, const auto&) { logCallback("accounts")(succeeded); });
    waitForLog("accounts ");
    // The query leaves its finding in a static member, which can be read only after the callback
    // has run.
    EXPECT_TRUE(SocketSendMsgUtils_queryAccountInfo::isNewPlayer);

    SocketSendMsgUtils_MixedProtocol::sendMsg_MixedProtocol(
        "mixed", {{"401", R"({"SignDay_5":4})"}, {"1201", R"({"localDBVersion":1})"}},
        [this](bool, const SocketSendMsgUtils_MixedProtocol::Commands& replies) {
            // Replies are found by the number of their command. Looking them up with at() also
            // demands that both commands were answered.
            EXPECT_NE(replies.at("1201").find("506"), std::string::npos);
            EXPECT_NE(replies.at("401").find("status"), std::string::npos);
            callbackLog = "mixed";
        });
    waitForLog("mixed");
}

TEST_F(Dormant, ServerReturnsComputerOpponents) {
    using Opponents = SocketSendMsgUtils_GetAIData;
    Opponents::sendMsg_getNewAIData("strategy", 2, -1, [this](bool, const AIStrategyModel& one) {
        // A value above zero shows that the model was filled from the reply.
        EXPECT_GT(one.reactFrame, 0);
        callbackLog = "strategy";
    });
    waitForLog("strategy");
    Opponents::sendMsg_getAIData("opponent", 1, 2, 3, [this](bool, const AIData& one) {
        // Packs the three IDs into one number, 1 * 100 + 2 * 10 + 3 = 123, so that swapped parts
        // would be noticed.
        callbackLog = std::to_string(one.aiBehaviour.ID * 100 + one.aiProperty.ID * 10 + one.aiPropertyDress.ID);
    });
    waitForLog("123");
    const RefPtr<CharacterData> opponent = make<CharacterData>();
    // The mode has to be set before the request, because the rank expected below is that of the
    // current World Cup stage.
    Global::In().gameMode = GameMode::WorldCup;
    getAIDataFromServer(opponent, logCallback("computer"));
    waitForLog("computer ");
    EXPECT_EQ(opponent->strategy.rank, WorldCupSystem::getCurrentStageAIRank());
    EXPECT_GT(opponent->getPropertyFloat(PROPERTY_SPEED), 1);
}

TEST_F(Dormant, BalancesAreSetAndAChestIsOpened) {
    using Commands = PlayerCommands;
    Commands::sendMsg_openChestDirectly("chest", 3,
                                        [this](bool succeeded, const auto&) { logCallback("chest")(succeeded); });
    waitForLog("chest ");
    Commands::sendMsg_setBasicUserInfo_ForCoinsNum("coins", 7, logCallback("coins"));
    waitForLog("coins ");
    Commands::sendMsg_setBasicUserInfo_ForDiamondsNum("diamonds", 8, logCallback("diamonds"));
    waitForLog("diamonds ");
    // Reads both balances back from the server. Different numbers reveal a mix-up of coins and
    // diamonds.
    Commands::sendMsg_getBasicUserInfo("profile", [this](bool, const BasicUserInfo& profile) {
        callbackLog = std::to_string(profile.CoinsNum) + " " + std::to_string(profile.DiamondsNum);
    });
    waitForLog("7 8");
}

TEST_F(Dormant, FormerEquipmentIsStored) {
    using Old = FormerEquips;
    EquipCommonUserModel shirt, skin;
    shirt.ID = 2;
    shirt.Level = 1;
    skin.OwnState = 1;
    // One message carries rows for two tables. The shirt starts at level 1, so the later change to
    // 5 can be told from this first write.
    Old::sendMsg_EquipCommon_batchSetToServer("rows", {{Old::Shirts, {shirt}}, {Old::Skins, {skin}}},
                                              logCallback("rows"));
    waitForLog("rows ");
    Old::sendMsg_EquipCommon_setToServer("level", Old::Shirts, 2, "Level", 5, logCallback("level"));
    waitForLog("level ");
    // The place in the list is the ID: the third state, 7, belongs to the shirt with ID 2.
    Old::sendMsg_EquipCommon_setToServerForActiveStates("active", {{Old::Shirts, {0, 0, 7}}}, logCallback("active"));
    waitForLog("active ");
    Old::sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable("shirts", Old::Shirts, [this](bool, const auto& all) {
        const auto row = std::ranges::find(all, 2, &EquipCommonUserModel::ID);
        // A failed assertion leaves just this callback. The log then stays without the expected
        // text, so the wait below fails too.
        ASSERT_NE(row, all.end());
        callbackLog = std::to_string(row->Level) + " " + std::to_string(row->ActiveState);
    });
    // The 5 comes from the change of a single column and the 7 from the list of states, so neither
    // write has undone the other.
    waitForLog("5 7");

    using Skills = FormerSkills;
    Skills::sendMsg_UserSkillInfo_setToServer("whole", {}, {.ID = 2, .Level = 1, .OwnState = 1}, logCallback("whole"));
    waitForLog("whole ");
    Skills::sendMsg_UserSkillInfo_setToServer("one", 2, "Level", 5, logCallback("one"));
    waitForLog("one ");
    // As with the shirts, the third state belongs to ID 2.
    Skills::sendMsg_UserSkillInfo_setToServerForActiveStates("active", {0, 0, 7}, logCallback("active"));
    waitForLog("active ");
    Skills::sendMsg_UserSkillInfo_getAllModelsArray("all", [this](bool, const Skills::Skills& skills) {
        // Guards the index below, which uses the ID 2 as the place in the list.
        ASSERT_EQ(skills.size(), 3u);
        // The whole skill was stored first, and the two partial changes must have kept this
        // column.
        EXPECT_EQ(skills[2].OwnState, 1);
        callbackLog = std::to_string(skills[2].Level) + " " + std::to_string(skills[2].ActiveState);
    });
    waitForLog("5 7");
}

TEST_F(Dormant, StoredValuesAreReadByType) {
    using Values = StoredValues;
    // Serves all four types. The stream writes true as 1 and false as 0, which is why the flag is
    // expected as a number.
    const auto logValue = [this](bool found, const auto& value, const auto& fallback) {
        std::ostringstream text;
        text << (found ? "found " : "missing ") << value << ", default " << fallback;
        callbackLog = text.str();
    };
    SocketSendMsgUtils_userDefault::sendMsg_userDefaultSet(
        "kept", {{"whole", 3}, {"real", 2.5f}, {"yes", true}, {"name", "mei"}}, logCallback("stored"), false);
    waitForLog("stored ");
    Values::sendMsg_userDefaultGetInt("one", "whole", 7, logValue);
    waitForLog("found 3, default 7");
    Values::sendMsg_userDefaultGetFloat("one", "real", 0, logValue);
    waitForLog("found 2.5, default 0");
    Values::sendMsg_userDefaultGetBool("one", "yes", false, logValue);
    waitForLog("found 1, default 0");
    Values::sendMsg_userDefaultGetString("one", "name", "", logValue);
    waitForLog("found mei, default ");
    // Adds to the stored numbers instead of replacing them: 3 + 4 = 7 and 2.5 - 1 = 1.5. The
    // template argument chooses the form in which the callback gets the result.
    Values::sendMsg_userDefaultDeltaSet<Values::Map>("more", {{"whole", 4}, {"real", -1.f}}, [this](bool, auto& sums) {
        EXPECT_EQ(sums, (Values::Map{{"whole", 7}, {"real", 1.5f}}));
        callbackLog = "added";
    });
    waitForLog("added");
    // As pairs, the values come in the order in which they were asked for. The fallbacks 0 and the
    // empty text aren't used, as both keys are stored.
    Values::sendMsg_userDefaultGet<Values::Pairs>("all", {{"whole", 0}, {"name", ""}}, [this](bool, const auto& pairs) {
        for (const auto& [key, value] : pairs) callbackLog += key + "=" + value.toText() + " ";
    });
    waitForLog("whole=7 name=mei ");
    // The stored key gives 7 and the unknown one its fallback 5. The text 75 also requires the
    // answers to arrive in the order of the requests.
    for (const char* key : {"whole", "nothing"}) {
        Values::getUserDefault(key, 5, [this](bool, const Value& value) { callbackLog += value.toText(); });
    }
    waitForLog("75");
    // Makes the next reading fail. With a string as the template argument the callback then
    // receives the reason, and a success would leave the log empty and the wait unfulfilled.
    server->refuseNext(command::getValues, result::invalidRequest);
    Values::sendMsg_userDefaultGet<std::string>(
        "text", {{"whole", 0}}, [this](bool succeeded, const auto& reason) { callbackLog = succeeded ? "" : reason; });
    waitUntil([this] { return callbackLog.find("error01") != std::string::npos; });
}

TEST_F(ScriptedServerTest, MixedProtocolSendsSeveralCommandsInOneMessage) {
    using Mixed = SocketSendMsgUtils_MixedProtocol;
    // The first case sends its commands sorted by number, although 401 is listed first. Its answer
    // lacks 401, which is then reported with an empty reply, and the reply to 302 is written again
    // without its space. The second case is refused and brings no replies. In the third, an empty
    // list is still sent and succeeds.
    const struct {
        Mixed::Commands commands;
        std::string data, answer, expectedLog;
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
        // Starts the numbering afresh for each case, so that every request, and the answer to it,
        // carries the number 10001.
        connection().initMsgIdWhenLoginSucceed(10000, "");
        callbackLog.clear();
        Mixed::sendMsg_MixedProtocol("mixed", each.commands, [this](bool succeeded, const Mixed::Commands& replies) {
            callbackLog = std::to_string(succeeded);
            for (const auto& [command, reply] : replies) callbackLog += " " + command + "=" + reply;
        });
        const std::string header = R"({"header":{"cmd":"800","event_name":"mixed"},)";
        // Compares only the beginning, up to the message number, and leaves the rest of the
        // request open.
        EXPECT_TRUE(nextRequest().starts_with(header + "\"data\":" + each.data + ",\"msgId\":10001,"));
        sendToGame(header + each.answer + ",\"msgId\":10001}");
        // The answer is handled within sendToGame, so the log can be checked without waiting.
        EXPECT_EQ(callbackLog, each.expectedLog);
    }
}

TEST_F(ScriptedServerTest, MessageFromTheServerRestartsAPausedClock) {
    // Measures how far the server's clock moves while the test waits three seconds.
    const auto secondsPassed = [this] {
        const double before = NetTimerCenter::getInstance()->getTimeSince1970InSeconds();
        waitSeconds(3);
        return NetTimerCenter::getInstance()->getTimeSince1970InSeconds() - before;
    };
    pauseServerClock();
    EXPECT_EQ(secondsPassed(), 0);
    // Even a message without any content sets the clock going again. The tolerance accepts a
    // measured time from 1.9 to 4.1 seconds.
    sendToGame("{}");
    EXPECT_NEAR(secondsPassed(), 3, 1.1);
}

TEST(FormerLogin, IsSerializedAndParsed) {
    std::string request = NetModel_Parameter_Login("201", "login", 7, 3, "dev-1", "android").getJsonString();
    // Compares the exact text, so the order of the fields counts as well as their values. The
    // header is then read back from the same text.
    EXPECT_EQ(request, R"({"header":{"cmd":"201","event_name":"login"},)"
                       R"("data":{"uid":7,"cid":3,"imei":"dev-1","platform_token":"android"}})");
    EXPECT_EQ(NetModel_Header::getNetModelHeaderWithString(request).getEvent_name(), "login");
}
