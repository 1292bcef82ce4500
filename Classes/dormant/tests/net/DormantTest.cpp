// What no player gets to see, but a developer may want: commands without a caller, and small screens.

#include <algorithm>
#include <sstream>

#include "NetSystem/connection/HttpUtils.h"
#include "NetSystem/login/UserLoginUtils.h"
#include "NetSystem/senders/SocketSendMsgUtils_userDefault.h"
#include "NetSystem/store/OnlineParamCenter.h"
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "core/Session.h"
#include "core/tables/Tables.h"
#include "dormant/account/FirstUpload.h"
#include "dormant/account/SignIn.h"
#include "dormant/commands/Downloads.h"
#include "dormant/commands/FormerEquipment.h"
#include "dormant/commands/KeptValues.h"
#include "dormant/commands/NetModel_Login.h"
#include "dormant/commands/PlayerCommands.h"
#include "dormant/commands/SocketSendMsgUtils_GetAIData.h"
#include "dormant/commands/SocketSendMsgUtils_GetDbFile.h"
#include "dormant/commands/SocketSendMsgUtils_MixedProtocol.h"
#include "dormant/commands/SocketSendMsgUtils_UserLevelInfo.h"
#include "dormant/commands/SocketSendMsgUtils_queryAccountInfo.h"
#include "dormant/developers/ConfigData.h"
#include "dormant/developers/CppCSV.h"
#include "dormant/developers/CsvToXml.h"
#include "dormant/developers/GiftLevers.h"
#include "dormant/developers/LogLayer.h"
#include "dormant/economy/CupSkills.h"
#include "dormant/economy/ShopTools.h"
#include "dormant/helpers/CaptureTools.h"
#include "dormant/helpers/GameUtils.h"
#include "dormant/match/MatchParams.h"
#include "dormant/questions/ATTTipLayer.h"
#include "dormant/questions/BindPopUps.h"
#include "dormant/questions/PushNotificationTool.h"
#include "dormant/questions/RatePrompt.h"
#include "dormant/widgets/NodeTools.h"
#include "dormant/widgets/TextContainerNode.h"
#include "economy/shop/MenuShopData2022.h"
#include "engine/draw/Sprite.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Window.h"
#include "engine/ui/ListView.h"
#include "gifts/LotteryTurntable2023DataSingleton.h"
#include "gifts/OfflineDataSingleton.h"
#include "kit/Files.h"
#include "kit/KeyValueStore.h"
#include "kit/PropertyList.h"
#include "progress/worldcup/WorldCupSystem.h"
#include "simulation/Global.h"
#include "tests/engine/Peers.h"
#include "tests/net/Online.h"

using namespace NetModelSpace;

namespace {

// The constructor signs the player in before the body of a test runs, so tests can send commands
// at once. Callbacks leave their traces in the inherited text heard, which the tests compare as a
// whole. This also checks the order of the answers and that no callback came twice.
class Dormant : public Online {
protected:
    Dormant() { startSession(); }

    // Waits for the widget of this name. The cast to a reference throws if it is no text, so a
    // wrong widget fails the test instead of giving a null pointer.
    std::string read(const std::string& text) { return dynamic_cast<ui::Text&>(*waitFor(text)).getString(); }
    // Taps and gives the screen half a second to react. It hides the inherited press() for keys,
    // which is why tests write Journey::press(KeyBack).
    void press(const char* button) {
        tap(button);
        seconds(0.5f);
    }
};

}  // namespace

// Sends commands one after another and waits for the answer to one before sending the next,
// because later commands read what earlier ones have stored. The callback made by note() appends
// its name and a space when the command succeeded.
TEST_F(Dormant, CommandsAreAnswered) {
    // Writes a row as ID:FinishState, so one comparison of heard covers values and order.
    const auto levels = [this](bool succeeded, const std::vector<UserLevelInfo>& rows) {
        EXPECT_TRUE(succeeded);
        for (const UserLevelInfo& row : rows)
            heard += std::to_string(row.ID) + ":" + std::to_string(row.FinishState) + " ";
    };
    std::vector<UserLevelInfo> rows(2);
    // The rows are sent with ID 3 before ID 1 but are expected back by rising ID: "1:2 3:0". The 0
    // is the FinishState that was not set here.
    rows[0].ID = 3;
    rows[1].ID = 1;
    rows[1].FinishState = 2;
    SocketSendMsgUtils_UserLevelInfo::sendMsg_UserTrophy_updateModels("levels", "Trophies", 0, rows, note("kept"));
    playUntil([this] { return heard == "kept "; });
    SocketSendMsgUtils_UserLevelInfo::sendMsg_UserLevelInfo_getModelsArray("levels", "Trophies", 0, levels);
    playUntil([this] { return heard == "kept 1:2 3:0 "; });

    using Skills = FormerSkills;
    // The three setters that follow build on each other: a whole row for skill 2, then one column
    // of it, then the active states. The later ones must leave the other columns alone.
    heard.clear();
    Skills::sendMsg_UserSkillInfo_setToServer("whole", {}, {.ID = 2, .Level = 1, .OwnState = 1}, note("whole"));
    playUntil([this] { return heard == "whole "; });
    Skills::sendMsg_UserSkillInfo_setToServer("one", 2, "Level", 5, note("one"));
    playUntil([this] { return heard == "whole one "; });
    // The position in the list is the ID: the 7 at index 2 goes to skill 2.
    Skills::sendMsg_UserSkillInfo_setToServerForActiveStates("active", {0, 0, 7}, note("active"));
    playUntil([this] { return heard == "whole one active "; });
    Skills::sendMsg_UserSkillInfo_getAllModelsArray("all", [this](bool, const Skills::Skills& skills) {
        // A failed ASSERT leaves just this lambda. heard then stays as it was, and the wait below
        // does not get its text. The check also protects the access to index 2.
        ASSERT_EQ(skills.size(), 3u);
        EXPECT_EQ(skills[2].Level, 5);
        EXPECT_EQ(skills[2].OwnState, 1);
        EXPECT_EQ(skills[2].ActiveState, 7);
        heard = "skills";
    });
    playUntil([this] { return heard == "skills"; });

    SocketSendMsgUtils_GetAIData::sendMsg_getNewAIData("strategy", 2, -1, [this](bool, const AIStrategyModel& one) {
        EXPECT_GT(one.reactFrame, 0);
        heard = "strategy";
    });
    playUntil([this] { return heard == "strategy"; });
    const RefPtr<CharacterData> opponent = make<CharacterData>();
    // Must be set before the request, since the rank expected below is that of the current World
    // Cup stage.
    Global::In().gameMode = GameMode::WorldCup;
    getAIDataFromServer(opponent, note("computer"));
    // The strategy in heard was not cleared, so the name from note() is appended to it.
    playUntil([this] { return heard == "strategycomputer "; });
    EXPECT_EQ(opponent->strategy.rank, WorldCupSystem::getCurrentStageAIRank());
    EXPECT_GT(opponent->getPropertyFloat(PROPERTY_SPEED), 1);
    SocketSendMsgUtils_GetAIData::sendMsg_getAIData("opponent", 1, 2, 3, [this](bool, const AIData& one) {
        // Packs three IDs into one number: 1 * 100 + 2 * 10 + 3 = 123. Swapped IDs would give
        // another number.
        EXPECT_EQ(one.aiBehaviour.ID * 100 + one.aiProperty.ID * 10 + one.aiPropertyDress.ID, 123);
        heard = "opponent";
    });
    playUntil([this] { return heard == "opponent"; });
    SocketSendMsgUtils_GetDbFile::sendMsg_GetDbFile("file", 360, [this](bool, const GetDbFile_s2c& file, int code) {
        EXPECT_EQ(file.latestDBVersion, 506);
        // The code is part of the text, so the wait below ends with code 0 and no other. "file0"
        // then stays as the prefix for the next commands.
        heard = "file" + std::to_string(code);
    });
    playUntil([this] { return heard == "file0"; });

    PlayerCommands::sendMsg_openChestDirectly("chest", 3,
                                              [this](bool succeeded, const OpenChest&) { note("chest")(succeeded); });
    playUntil([this] { return heard == "file0chest "; });
    PlayerCommands::sendMsg_getBasicUserInfo("profile", [this](bool, const BasicUserInfo& profile) {
        EXPECT_EQ(profile.CoinsNum, balance("CoinsNum"));
        // Sets heard back from "file0chest " to "file0", which is how the wait below notices the
        // answer.
        heard = "file0";
    });
    playUntil([this] { return heard == "file0"; });

    PlayerCommands::sendMsg_setBasicUserInfo_ForCoinsNum("coins", 7, note("coins"));
    playUntil([this] { return heard == "file0coins "; });
    PlayerCommands::sendMsg_setBasicUserInfo_ForDiamondsNum("diamonds", 8, note("diamonds"));
    playUntil([this] { return heard == "file0coins diamonds "; });
    // One check for both balances: 7 * 10 + 8 = 78. The commands set the balances to these values
    // and do not add to them.
    EXPECT_EQ(balance("CoinsNum") * 10 + balance("DiamondsNum"), 78);
    heard = "file0";

    SocketSendMsgUtils_queryAccountInfo::sendMsg_queryAccountInfoByImei(
        "accounts", "a device that nobody has", [this](bool succeeded, const auto&) { note("accounts")(succeeded); });
    playUntil([this] { return heard == "file0accounts "; });
    // Nobody has this device, yet the query itself succeeds. The result is told by this flag,
    // which is valid only after the answer has come.
    EXPECT_TRUE(SocketSendMsgUtils_queryAccountInfo::isNewPlayer);

    SocketSendMsgUtils_MixedProtocol::sendMsg_MixedProtocol(
        "mixed", {{"401", R"({"SignDay_5":4})"}, {"1201", R"({"localDBVersion":1})"}},
        [this](bool, const SocketSendMsgUtils_MixedProtocol::Commands& replies) {
            EXPECT_NE(replies.at("1201").find("506"), std::string::npos);
            EXPECT_NE(replies.at("401").find("status"), std::string::npos);
            heard = "mixed";
        });
    playUntil([this] { return heard == "mixed"; });
}

// Values in the local store must reach the player's data on the server. The four keys cover a
// number, a negative number, a bool and a text, as each kind could get lost in its own way.
TEST_F(Dormant, OldProgressFollowsThePlayer) {
    KeyValueStore::set(key::gamesPlayed.name, 12);
    KeyValueStore::set(key::tournamentRound.name, -1);
    KeyValueStore::set(key::signedInToday.name, true);
    KeyValueStore::set(key::starterPackStart.name, "1700000000");
    // Has to come after the values are set, because it uploads what the local store holds at this
    // moment.
    firstLoginUpload(note("uploaded"));
    playUntil([&] { return heard == "uploaded "; });
    EXPECT_EQ(store().getDataForKey(key::gamesPlayed), 12);
    EXPECT_EQ(store().getDataForKey(key::tournamentRound), -1);
    EXPECT_EQ(store().getDataForKey(key::signedInToday), true);
    EXPECT_EQ(store().getDataForKey(key::starterPackStart), "1700000000");
}

// Stores equipment in three ways, whole rows, one column and active states, and reads one table
// back to see that they add up in the same row.
TEST_F(Dormant, FormerEquipmentIsKept) {
    using Old = FormerEquips;
    EquipCommonUserModel shirt, skin;
    shirt.ID = 2;
    shirt.Level = 1;
    skin.OwnState = 1;
    // Rows for two tables go out in one command. The skin keeps the default ID, while the shirt is
    // addressed by its ID 2 from here on.
    Old::sendMsg_EquipCommon_batchSetToServer("rows", {{Old::Shirts, {shirt}}, {Old::Skins, {skin}}}, note("rows"));
    playUntil([this] { return heard == "rows "; });
    Old::sendMsg_EquipCommon_setToServer("level", Old::Shirts, 2, "Level", 5, note("level"));
    playUntil([this] { return heard == "rows level "; });
    // As with the skills, the index is the ID: 7 is meant for shirt 2, and the zeros before it
    // fill the places of 0 and 1.
    Old::sendMsg_EquipCommon_setToServerForActiveStates("active", {{Old::Shirts, {0, 0, 7}}}, note("active"));
    playUntil([this] { return heard == "rows level active "; });
    Old::sendMsg_EquipCommon_getModelsArrayOfSingleUserEquipTable("shirts", Old::Shirts, [this](bool, const auto& all) {
        // Searches by ID, so the test does not depend on the order or number of rows in the
        // answer. The iterator must be checked before it is used.
        const auto kept = std::ranges::find(all, 2, &EquipCommonUserModel::ID);
        ASSERT_NE(kept, all.end());
        EXPECT_EQ(kept->Level, 5);
        EXPECT_EQ(kept->ActiveState, 7);
        heard = "shirts";
    });
    playUntil([this] { return heard == "shirts"; });
}

TEST_F(Dormant, SingleValuesAreReadByKind) {
    using Values = KeptValues;
    // Writes the found flag, the value, a slash and the default. A stored 3 with the default 7
    // gives "13/7 ": 1 for found, then 3. A generic lambda serves all four kinds of values.
    const auto hear = [this](bool found, const auto& value, const auto& otherwise) {
        std::ostringstream text;
        text << found << value << "/" << otherwise << " ";
        heard += text.str();
    };
    SocketSendMsgUtils_userDefault::sendMsg_userDefaultSet(
        "kept", {{"whole", 3}, {"real", 2.5f}, {"yes", true}, {"name", "mei"}}, note("kept"), false);
    playUntil([this] { return heard == "kept "; });
    Values::sendMsg_userDefaultGetInt("one", "whole", 7, hear);
    playUntil([this] { return heard == "kept 13/7 "; });
    Values::sendMsg_userDefaultGetFloat("one", "real", 0, hear);
    playUntil([this] { return heard == "kept 13/7 12.5/0 "; });
    Values::sendMsg_userDefaultGetBool("one", "yes", false, hear);
    // A stream prints bools as digits: found 1, value 1, default 0.
    playUntil([this] { return heard == "kept 13/7 12.5/0 11/0 "; });
    Values::sendMsg_userDefaultGetString("one", "name", "", hear);
    playUntil([this] { return heard == "kept 13/7 12.5/0 11/0 1mei/ "; });
    // Adds to what is stored and answers with the sums: 3 + 4 = 7 and 2.5 - 1 = 1.5. The reads
    // that follow see the new 7.
    Values::sendMsg_userDefaultDeltaSet<Values::Map>("more", {{"whole", 4}, {"real", -1.f}}, [this](bool, auto& sums) {
        EXPECT_EQ(sums, (Values::Map{{"whole", 7}, {"real", 1.5f}}));
        heard = "added ";
    });
    playUntil([this] { return heard == "added "; });
    // Pairs come in the order in which they were asked for, whole before name. The values given
    // here are defaults, and both keys are stored, so none of them shows up.
    Values::sendMsg_userDefaultGet<Values::Pairs>("all", {{"whole", 0}, {"name", ""}}, [this](bool, const auto& pairs) {
        for (const auto& [key, value] : pairs) heard += key + "=" + value.toText() + " ";
    });
    playUntil([this] { return heard == "added whole=7 name=mei "; });
    heard.clear();
    // The first key is stored as 7, and the second is unknown and falls back to 5, which together
    // reads "75".
    for (const char* key : {"whole", "nothing"}) {
        Values::getUserDefault(key, 5, [this](bool, const Value& value) { heard += value.toText(); });
    }
    playUntil([this] { return heard == "75"; });
    server->refuseNext("406", 100);
    // In this form the callback gets a text, which holds the reason if the command is refused. A
    // success would leave heard empty, and the wait below would not be fulfilled.
    Values::sendMsg_userDefaultGet<std::string>(
        "text", {{"whole", 0}}, [this](bool succeeded, const auto& reason) { heard = succeeded ? "" : reason; });
    playUntil([this] { return heard.find("error01") != std::string::npos; });
}

// Covers two kinds of loss. First the server is still there and the client signs in again without
// a question. Then the server is gone, and the player has to ask for another try.
TEST_F(Dormant, ALostConnectionComesBackAtOnce) {
    Events::In().listen(signedInEvent, [this](void*) { heard += "back "; });
    const auto& line = *WWebSocketUtils::getInstance();
    server->hangUp(player);
    // The client learns of the loss with a delay. Reconnecting earlier would still find the old
    // line open.
    playUntil([&] { return !line.isConnected(); });
    reconnectAutomatically();
    playUntil([this] { return heard == "back "; });

    // Destroys the server, so that the attempt below fails and the dialog with YES appears.
    server.reset();
    playUntil([&] { return !line.isConnected(); });
    reconnectAutomatically();
    playUntil([this] { return see("YES"); });
    // The server must be back before YES is tapped, as that tap starts the next attempt.
    startServer();
    tap("YES");
    playUntil([this] { return heard == "back back "; });
}

// Goes through the binding dialog twice. The event and the 100 diamonds may come in the first
// round only, while the dialog must close in both.
TEST_F(Dormant, BindingIsRewardedOnce) {
    int bound = 0;
    Events::In().listen("BindThirdPartyAccount", [&](void*) { ++bound; });
    const int diamonds = balance("DiamondsNum");
    for (int i = 0; i < 2; ++i) {
        openPopUp(PopUpConfirmGetBindRewards::create());
        seconds(0.5f);
        EXPECT_NE(bool(see("WxBtn")), bool(see("FbBtn")));
        if (i == 0) picture("bind-reward");
        press(see("WxBtn") ? "WxBtn" : "FbBtn");
        seconds(1);
        // The panel is tapped away if it is there. It is not required, because the second round
        // pays nothing.
        if (see("clickPanel")) press("clickPanel");
        seconds(1);
        EXPECT_FALSE(see("Txt_Title"));
        EXPECT_EQ(balance("DiamondsNum"), diamonds + 100);
    }
    // Counted over both rounds, so a second event would give 2.
    EXPECT_EQ(bound, 1);

    openPopUp(PopUpConfirmBindTips::create());
    seconds(0.5f);
    picture("bind");
    Journey::press(KeyBack);
    seconds(0.5f);
    EXPECT_FALSE(see("Txt_Title"));
}

TEST_F(Dormant, RatingIsRewardedOnce) {
    // Refused as long as the online parameters are not there. The call after initParams() shows
    // that they make the difference.
    EXPECT_FALSE(RatePrompt::showRate());
    OnlineParamCenter::getInstance()->initParams(Json::parse(R"({"rateSwitch":"normal","showRateMatchWinCnt":1})"));
    const int coins = balance("CoinsNum");
    EXPECT_TRUE(RatePrompt::showRate());
    seconds(0.5f);
    picture("rate");
    press("YES");
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
    EXPECT_FALSE(RatePrompt::showRate());
    // Goes past showRate(), which already refuses, and so tests that the reward itself is given
    // once.
    RatePrompt::rateCallBack(2);
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), coins + 500);
}

// Runs the tracking tip in both of its forms, then the question about notifications. The forms
// differ in their text, and each is closed in another way.
TEST_F(Dormant, QuestionsAreAnsweredOnce) {
    for (const bool second : {false, true}) {
        int closed = 0;
        openPopUp(ATTTipLayer::create())->Show(second, [&] { ++closed; });
        seconds(0.5f);
        // Only the second form has a line break in its text.
        EXPECT_EQ(read("TextTip").find('\n') != std::string::npos, second);
        picture(second ? "tracking-2" : "tracking-1");
        press("ButtonYes");
        // ButtonYes alone does not end the tip. The callback is due when it closes, and exactly
        // once.
        EXPECT_EQ(closed, 0);
        second ? Journey::press(KeyBack) : press("ButtonNo");
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(see("TextTip"));
    }
    PushNotificationTool::popOutTipsOfPushNotification(Director::In().getRunningScene());
    seconds(0.5f);
    picture("push");
    Journey::press(KeyBack);
    EXPECT_EQ(KeyValueStore::getInt("CountOfPopOutPush"), 1);
}

TEST_F(Dormant, LogFollowsNewLines) {
    // Filled before the layer exists, so the list must also show lines that are older than itself.
    DebugString = {"one", "two"};
    Director::In().getRunningScene()->addChild(LogBtnLayer::create());
    const auto count = [this] { return dynamic_cast<ui::ListView&>(*waitFor("listView")).getItems().size(); };
    press("SHOW_LOG");
    EXPECT_EQ(count(), 2u);
    for (int i = 0; i < 20; ++i) DebugString.push_back("line");
    // The open list picks up new lines while the scene runs: 2 old ones and 20 new ones make 22.
    seconds(0.1f);
    EXPECT_EQ(count(), 22u);
    picture("log");
    press("Clear");
    EXPECT_EQ(count(), 0u);
    press("Pause");
    // The buttons have to work while the director is paused, or Resume could not be pressed.
    EXPECT_TRUE(Director::In().isPaused());
    press("Resume");
    EXPECT_FALSE(Director::In().isPaused());
    // The same button opens and closes the list.
    press("SHOW_LOG");
    EXPECT_FALSE(see("listView"));
}

TEST_F(Dormant, ConfigDataCanBeChanged) {
    // A TEMP table belongs to the database connection and disappears with it, so no lasting table
    // is changed.
    execDML("CREATE TEMP TABLE mine (number)");
    // The result is the number of rows that were changed, here 2. The sum below is 1 + 2 = 3.
    EXPECT_EQ(execDML("INSERT INTO mine VALUES (1), (2)"), 2);
    EXPECT_EQ(execScalar("SELECT SUM(number) FROM mine"), 3);
}

TEST_F(Dormant, TranslatorsTablesBecomeDictionaries) {
    const std::string folder = Files::writableFolder();
    // The table has a header, a quoted cell with a comma and doubled quotes, an empty line, a cell
    // with an XML entity and a last line without a comma.
    Files::write(folder + "table.csv", "text,number\n\"Hi, \"\"you\"\" & <me>\",7,2.5\n\n1 &lt; 2,\nlost");
    CsvToXml::handelFile("table", 4);
    EXPECT_EQ(PropertyList::read(folder + "ResourcesV300/table.xml"),
              (Value::Map{{"1", "Hi, \"you\" & <me>"}, {"2", ""}, {"3", "1 < 2"}, {"4", ""}}));
    // Here the keys are names of equipment instead of numbers, and the result lies directly in the
    // folder. The first line behind the header belongs to BodyBasic.
    CsvToXml::handelEquipNameFile("table", 10000);
    const Value names = PropertyList::read(folder + "table.xml");
    EXPECT_EQ(names["BodyBasic"].toText(), "Hi, \"you\" & <me>");
    EXPECT_FALSE(names["RacketBasic"].isNone());
    CsvToXml::hanelAllLanuguae();
    EXPECT_FALSE(Files::exists(folder + "ResourcesV300/language_cn.xml")) << "there was no table";

    CppCSV table;
    EXPECT_FALSE(table.LoadCSV("nothing.csv"));
    // The file is found by its bare name but saved under a full path. && keeps the order, so
    // nothing is saved unless loading worked.
    EXPECT_TRUE(table.LoadCSV("table.csv") && table.SaveCSV((folder + "copy.csv").c_str()));
    // Reads the copy back, so the checks below also prove that quotes and commas survive saving.
    EXPECT_TRUE(table.LoadCSV("copy.csv"));
    int whole = 0;
    float real = 0;
    EXPECT_TRUE(table.GetIntValue(1, 1, whole) && table.GetFloatValue(1, 2, real));
    // Neither cell gives a whole number, and row 9 is behind the end. Both calls must also leave
    // the variable alone, as the sum below still needs its 7: 7 + 2.5 = 9.5.
    EXPECT_FALSE(table.GetIntValue(2, 0, whole) || table.GetIntValue(9, 0, whole));
    EXPECT_EQ(float(whole) + real, 9.5f);
    EXPECT_EQ(*table.GetStringValue(1, 0), "Hi, \"you\" & <me>");
}

TEST_F(Dormant, CapturesFollowEachOther) {
    const RefPtr<Sprite> button = Sprite::create("Riruvudur/Test/backtotopnormal.png");
    // Pictures count their rows from the top and the scene counts from the bottom. The button at y
    // 600 is therefore looked up in row 40, at a height of 640.
    button->setPosition({568, 600});
    Director::In().getRunningScene()->addChild(button);
    std::vector<Color4B> seen;
    // Notes one pixel per callback. A missing picture becomes a fully transparent colour, so it
    // can be told from a black pixel.
    const auto look = [&](const Image* image) { seen.push_back(image ? image->at(568, 40) : Color4B(0, 0, 0, 0)); };
    CaptureTools::captureScreen(look);
    // This request comes while the first one is still open and is dropped, so just one pixel is
    // noted.
    CaptureTools::captureScreen(look);
    steps(3);
    ASSERT_EQ(seen.size(), 1u) << "the second call came too early";
    // The button is clearly more blue than red. This is the mark by which the grey version is
    // recognised later.
    EXPECT_GT(seen[0].b, seen[0].r + 50);

    GameUtils::AddColorGray(button);
    CaptureTools::captureScreen(look);
    steps(1);
    // Answers at once, and with no picture, because the capture requested above is not finished
    // after one step.
    CaptureTools::onCaptureScreen(look);
    EXPECT_EQ(seen.back(), Color4B(0, 0, 0, 0)) << "the last picture is still on its way";
    CaptureTools::refreshCapturedImage(nullptr);
    steps(1);
    // The colour picture, the empty answer and now the grey picture, in which red equals blue.
    ASSERT_EQ(seen.size(), 3u);
    EXPECT_EQ(seen[2].r, seen[2].b);

    GameUtils::removeColorGray(button);
    // An empty callback is allowed. The picture is then fetched with getCapturedImage(), once
    // enough steps have passed, and must have its old colour again.
    CaptureTools::captureScreen({});
    steps(2);
    EXPECT_EQ(CaptureTools::getCapturedImage()->at(568, 40), seen[0]);

    const std::string folder = Files::writableFolder();
    for (const char* const name : {"seen.png", "seen.jpg"}) {
        std::string saved;
        // The path arrives through the callback before the function returns, since the file is
        // loaded in the next line.
        EXPECT_TRUE(SaveScreenShot(folder + name, [&](const std::string& path) { saved = path; }));
        const Color4B read = Image::load(saved).at(568, 40);
        // JPG loses some precision, so the colours may differ by up to 8.
        EXPECT_NEAR(read.b, seen[0].b, 8) << name;
        EXPECT_NEAR(read.r, seen[0].r, 8) << name;
        // Has to go, because the PNG files in this folder are counted at the end of the test.
        Files::remove(saved);
    }
    // The ending decides about the format and is compared with its case, so a capital JPG is
    // refused.
    EXPECT_FALSE(SaveScreenShot(folder + "seen.JPG", {}));

    // Two pictures directly after each other need different names. Otherwise the second would
    // replace the first and the count would be 1.
    for (int i = 0; i < 2; ++i) GameUtils::screenSnapshot();
    const std::vector<std::string> files = Files::list(Files::writableFolder());
    EXPECT_EQ(std::ranges::count_if(files, [](const std::string& file) { return file.ends_with(".png"); }), 2);
}

TEST_F(Dormant, ButtonsOfOnePictureArePressed) {
    int presses = 0;
    // The function adds the button to the given scene itself, so a tap on its position is enough
    // to test it.
    Tools::createScaleButton("Riruvudur/Test/backtotopnormal.png", {568, 320}, Director::In().getRunningScene(),
                             [&](Node&) { ++presses; });
    tap(Vec2{568, 320});
    EXPECT_EQ(presses, 1);
}

// Counters and clocks change at once on the client, so they are checked without waiting. The
// callbacks are checked together at the end.
TEST_F(Dormant, GiftsOfTheDayComeBack) {
    using Wheels = LotteryTurntable2023DataSingleton;
    const auto count = [] { return OfflineDataSingleton::getOfflineAdCount(); };
    // The count is still 0, and a result below 0 is refused. Later the same -1 is fine: 3 - 1 = 2.
    GiftLevers::addOfflineAdCount(-1, note("less than none"));
    GiftLevers::addOfflineAdCount(3, note("three"));
    GiftLevers::addOfflineAdCount(-1, note("two"));
    EXPECT_EQ(count(), 2);
    GiftLevers::resetOfflineCount(note("none"));
    EXPECT_EQ(count(), 0);
    OfflineDataSingleton::InitOfflineTime(note("away"));
    // Moves the clock by an hour instead of waiting. The check asks for more than 3000 seconds,
    // which leaves some room.
    now += 3600;
    EXPECT_GT(OfflineDataSingleton::getOfflineSecond(), 3000);
    GiftLevers::testRandom(note("new"));
    EXPECT_EQ(OfflineDataSingleton::getOfflineSecond(), 0);

    Wheels::addCount(false, -1, note("turned back"));
    // Uses up the turns of this wheel, both the free ones and those for watching an ad.
    Wheels::addCount(false, 99, note("turned"));
    EXPECT_FALSE(Wheels::allowFreeOrSeeAd(false));
    EXPECT_EQ(GiftLevers::getSecond(), 0);
    GiftLevers::recordTime(note("pause"));
    // The pause has just begun, so the full time from the config table is left.
    EXPECT_EQ(GiftLevers::getSecond(), cfg::Tables::In().common().turntableWaitSeconds);
    GiftLevers::debugReset(note("wheels"));
    EXPECT_TRUE(Wheels::allowFreeOrSeeAd(false));
    EXPECT_EQ(GiftLevers::getSecond(), 0);
    // A refused command is marked with "!" and answers immediately, so those two stand in front
    // although one was sent late. The others follow in the order in which they were sent.
    playUntil([this] { return heard == "less than none! turned back! three two none away new turned pause wheels "; });
}

// Places texts in a row and removes some. A removed text leaves no gap on the screen, but the
// indexes of the others stay as they are.
TEST(TextContainerNode, ClosesGaps) {
    const RefPtr<TextContainerNode> row = TextContainerNode::create();
    const auto append = [&](float width) {
        const RefPtr<ui::Text> text = ui::Text::create("x", "", 20);
        text->setArea({width, 30});
        row->appendText(text);
    };
    for (const float width : {40, 60, 20}) append(width);
    // The widths add up: 40 + 60 + 20 = 120.
    EXPECT_EQ(row->getContentSize(), (Size{120, 30}));
    EXPECT_EQ(row->getTextAtIndex(1)->getPosition(), (Vec2{90, 15}));
    // The following texts move left by the width of the removed one: 90 - 40 = 50.
    row->removeChildTextAtIndex(0);
    EXPECT_EQ(row->getTextAtIndex(0), nullptr);
    EXPECT_EQ(row->getTextAtIndex(1)->getPosition().x, 50);
    // Counts the texts that were ever appended, not those still there. The next one therefore gets
    // index 3.
    EXPECT_EQ(row->getCurrentTotalCountOfChildText(), 3);
    row->removeChildTextAtIndex(2);
    append(10);
    // Text 2 is gone, so the place depends on text 1: its position 50, its width 60 and half of
    // the new width 5 make 115.
    EXPECT_EQ(row->getTextAtIndex(3)->getPosition().x, 115) << "behind the last one that is still there";
    EXPECT_EQ(row->getTextAtIndex(4), nullptr);
}

TEST(OnlineParam, HoldsForMatchesByTheirNumber) {
    using namespace matchParams;
    OnlineParamCenter center;
    Global::In().gameMode = GameMode::League;
    // Taken before the parameters arrive and used afterwards, so initParams() has to fill this
    // same object.
    const OnlineParam& params = center.getOnlineParam();
    EXPECT_EQ(getAIhitNum(params, 1), 4) << "as in training, as long as nothing is known";
    center.initParams(Json::parse(R"({"gameControl":{"AIHitNum":[3,5],"shortHitDis":[[120,300]]}})"));
    // Matches count from 1: match 1 takes the 3 and match 2 the 5. Numbers outside the list, here
    // 0 and 3, take the last entry.
    const int expected[] = {5, 3, 5, 5};
    for (const int match : {0, 1, 2, 3}) EXPECT_EQ(getAIhitNum(params, match), expected[match]) << match;
    // This list has a single pair, so match 2 gets it as well.
    EXPECT_EQ(getShortDis(params, 2).x, 120);
    // No fixture stands behind this test, which has changed the global game mode, so it ends the
    // session itself.
    Session::end();
}

TEST_F(Dormant, ShopAndSkillsForDevelopers) {
    // The first list has the unlocked skill alone. The second one puts it in front of the locked
    // ones.
    EXPECT_EQ(cupSkills::GetAllUnLockSkillIds(), std::vector({1000}));
    EXPECT_EQ(cupSkills::GetAllUnlockAndLockSkillIds(), std::vector({1000, 1001, 1002, 1003, 1004}));

    MenuShopData2022::setDailyRes(note("offers"));
    // The offers must have arrived before a purchase can be counted.
    playUntil([this] { return heard == "offers "; });
    MenuShopData2022::addChestBuyCount(0);
    // One counted purchase changes the value from 50 to 100. It is polled because the change does
    // not have to be there at once.
    playUntil([] { return MenuShopData2022::getChestDiscount(0) == 100; });
    shopTools::debugReset();
    playUntil([] { return MenuShopData2022::getChestDiscount(0) == 50; });
}

namespace {

// Builds a minimal HTTP answer. The length is that of the body in bytes, which also holds for
// pictures with zero bytes in them.
std::string answer(const std::string& body) {
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
}

}  // namespace

TEST_F(Dormant, PicturesFromTheNetAreDrawnAtOnce) {
    HttpPeer peer;
    const std::string path = Files::writableFolder() + "face.png";
    Window::In()->capture().savePng(path);
    peer.answers["/face"] = answer(Files::read(path));
    // The status is 200, as on a network that puts its own page in front. Only the content shows
    // that this is no picture, and the result must be null, noted as 0.
    peer.answers["/page"] = answer("<html>Pay first!!");
    for (const char* url : {"/face", "/page"}) {
        getHttpTexture(peer.url(url), [this](const RefPtr<Texture>& texture) {
            heard += std::to_string(texture ? texture->getPixelsWide() : 0) + " ";
        });
    }
    const std::string width = std::to_string(Pixels::load(path).width);
    // The comma runs poll() on every round, so that the peer can answer while the client waits.
    // Just the comparison decides when to stop.
    playUntil([&] { return peer.poll(), heard == width + " 0 "; });
    EXPECT_EQ(getAvatarUrl("http://faces/", 3, -7) + getAvatarUrl("", 0, 5), "http://faces/2.jpg1.jpg");
}

TEST_F(Dormant, OneLevelPassIsKept) {
    HttpPeer peer;
    // Asks for the config under this file name and waits for the callback. The start text serves
    // as a mark for "not called yet", because an empty text is a valid result.
    const auto get = [&](const std::string& file) {
        std::string text = "no answer";
        HttpUtils::levelPassUrl = peer.url(file);
        getLevelPassConfig([&](const std::string& found) { text = found; });
        playUntil([&] { return peer.poll(), text != "no answer"; });
        return text;
    };
    peer.answers["/may"] = answer("[5]");
    EXPECT_EQ(get("/may"), "[5]");
    // The server now has another answer for the same name, so a "[5]" can come from the kept copy
    // alone.
    peer.answers["/may"] = peer.answers["/page"] = answer("<html>Pay first!!");
    EXPECT_EQ(get("/may"), "[5]") << "it is here already";
    EXPECT_EQ(get("/page"), "");
    // The request for /page has displaced the copy of /may. It is loaded again, and the page that
    // comes now is refused.
    EXPECT_EQ(get("/may"), "") << "only the latest one is kept";
    EXPECT_EQ(get("/"), "");
    // The content would be valid, so the empty results below must be due to the names.
    peer.answers["/.."] = peer.answers["/.may"] = answer("[7]");
    EXPECT_EQ(get("/.may"), "") << "no name for a file";
    EXPECT_EQ(get("/.."), "") << "no name for a file";
}

// Compares the request as exact text, so the order of the fields and the missing spaces count too.
// Then the header is read back from the whole request.
TEST(FormerLogin, IsWrittenAndRead) {
    std::string request = NetModel_Parameter_Login("201", "login", 7, 3, "dev-1", "android").getJsonString();
    EXPECT_EQ(request, R"({"header":{"cmd":"201","event_name":"login"},)"
                       R"("data":{"uid":7,"cid":3,"imei":"dev-1","platform_token":"android"}})");
    EXPECT_EQ(NetModel_Header::getNetModelHeaderWithString(request).getEvent_name(), "login");
}
