// What no player gets to see, but a developer may want: commands without a caller, and small screens.

#include "NetSystem/connection/HttpDataManager.h"
#include "NetSystem/senders/SocketSendMsgUtils_GetAIData.h"
#include "NetSystem/senders/SocketSendMsgUtils_GetDbFile.h"
#include "NetSystem/senders/SocketSendMsgUtils_MixedProtocol.h"
#include "NetSystem/senders/SocketSendMsgUtils_UserLevelInfo.h"
#include "NetSystem/senders/SocketSendMsgUtils_UserSkillInfo.h"
#include "NetSystem/senders/SocketSendMsgUtils_queryAccountInfo.h"
#include "core/MultiLanguageUtils.h"
#include "dormant/ATTTipLayer.h"
#include "dormant/BindPopUps.h"
#include "dormant/LogLayer.h"
#include "dormant/PushNotificationTool.h"
#include "dormant/TextContainerNode.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/ui/ListView.h"
#include "kit/KeyValueStore.h"
#include "tests/net/Online.h"

using namespace NetModelSpace;

namespace {

// Opens a complete session before each test body, because the commands and dialogs below need a
// signed-in player.
class Dormant : public Online {
protected:
    Dormant() { startSession(); }

    // Takes the name of a node and returns what it displays. The cast to a reference throws if the
    // node is no text, so a wrong name can't pass as an empty string.
    std::string read(const std::string& text) { return dynamic_cast<ui::Text&>(*waitFor(text)).getString(); }
    // Hides the press() of the base class, which takes a key. Tests that need the back key
    // therefore write Journey::press().
    void press(const char* button) {
        tap(button);
        seconds(0.5f);
    }
};

}  // namespace

TEST_F(Dormant, CommandsAreAnswered) {
    // Writes each row as "ID:FinishState ", so that the comparison covers the order of the rows as
    // well as their values.
    const auto levels = [this](bool succeeded, const std::vector<UserLevelInfo>& rows) {
        EXPECT_TRUE(succeeded);
        for (const UserLevelInfo& row : rows)
            heard += std::to_string(row.ID) + ":" + std::to_string(row.FinishState) + " ";
    };
    std::vector<UserLevelInfo> rows(2);
    // Sent as 3, 1 but expected back as 1, 3, in the order of their IDs. The first row leaves
    // FinishState at its default, which comes back as "3:0".
    rows[0].ID = 3;
    rows[1].ID = 1;
    rows[1].FinishState = 2;
    SocketSendMsgUtils_UserLevelInfo::sendMsg_UserTrophy_updateModels("levels", "Trophies", 0, rows, note("kept"));
    playUntil([this] { return heard == "kept "; });
    SocketSendMsgUtils_UserLevelInfo::sendMsg_UserLevelInfo_getModelsArray("levels", "Trophies", 0, levels);
    playUntil([this] { return heard == "kept 1:2 3:0 "; });

    using Skills = SocketSendMsgUtils_UserSkillInfo;
    heard.clear();
    // The three setters build on each other. This one stores the whole skill with level 1, the
    // next changes just its level to 5, and the last sets the active states by position, 7 for
    // index 2. The final query must show all of it, with OwnState still 1.
    Skills::sendMsg_UserSkillInfo_setToServer("whole", {}, {.ID = 2, .Level = 1, .OwnState = 1}, note("whole"));
    playUntil([this] { return heard == "whole "; });
    Skills::sendMsg_UserSkillInfo_setToServer("one", 2, "Level", 5, note("one"));
    playUntil([this] { return heard == "whole one "; });
    Skills::sendMsg_UserSkillInfo_setToServerForActiveStates("active", {0, 0, 7}, note("active"));
    playUntil([this] { return heard == "whole one active "; });
    Skills::sendMsg_UserSkillInfo_getAllModelsArray("all", [this](bool, const Skills::Skills& skills) {
        // On a wrong size this leaves the callback before skills[2] is read. The log then never
        // becomes "skills", and the wait below fails too.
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
    SocketSendMsgUtils_GetAIData::sendMsg_getAIData("opponent", 1, 2, 3, [this](bool, const AIData& one) {
        // Packs the three IDs into one number: 1 * 100 + 2 * 10 + 3 = 123. If two of them were
        // swapped, it would differ, such as 132.
        EXPECT_EQ(one.aiBehaviour.ID * 100 + one.aiProperty.ID * 10 + one.aiPropertyDress.ID, 123);
        heard = "opponent";
    });
    playUntil([this] { return heard == "opponent"; });
    SocketSendMsgUtils_GetDbFile::sendMsg_GetDbFile("file", 360, [this](bool, const GetDbFile_s2c& file, int code) {
        EXPECT_EQ(file.latestDBVersion, 506);
        heard = "file" + std::to_string(code);
    });
    playUntil([this] { return heard == "file0"; });

    // Set to false first, so that the true below can only come from the answer about the unknown
    // device.
    HttpDataManager::setIsNewPlayer(false);
    SocketSendMsgUtils_queryAccountInfo::sendMsg_queryAccountInfoByImei(
        "accounts", "a device that nobody has", [this](bool succeeded, const auto&) { note("accounts")(succeeded); });
    playUntil([this] { return heard == "file0accounts "; });
    EXPECT_TRUE(HttpDataManager::isNewPlayer());

    // Carries two commands in one message, each with its own JSON text. The replies are looked up
    // by the same command numbers, and at() throws if one is missing.
    SocketSendMsgUtils_MixedProtocol::sendMsg_MixedProtocol(
        "mixed", {{"401", R"({"SignDay_5":4})"}, {"1201", R"({"localDBVersion":1})"}},
        [this](bool, const SocketSendMsgUtils_MixedProtocol::Commands& replies) {
            EXPECT_NE(replies.at("1201").find("506"), std::string::npos);
            EXPECT_NE(replies.at("401").find("status"), std::string::npos);
            heard = "mixed";
        });
    playUntil([this] { return heard == "mixed"; });
}

TEST_F(Dormant, BindingIsRewardedOnce) {
    int bound = 0;
    Events::In().listen("BindThirdPartyAccount", [&](void*) { ++bound; });
    const int diamonds = balance("DiamondsNum");
    // Both rounds expect the same total: the first adds 100 diamonds, the second must add none.
    // The event may also come just once.
    for (int i = 0; i < 2; ++i) {
        openPopUp(PopUpConfirmGetBindRewards::create());
        seconds(0.5f);
        // Exactly one of the two buttons may show. The test presses whichever it is.
        EXPECT_NE(bool(see("WxBtn")), bool(see("FbBtn")));
        if (i == 0) picture("bind-reward");
        press(see("WxBtn") ? "WxBtn" : "FbBtn");
        seconds(1);
        if (see("clickPanel")) press("clickPanel");
        seconds(1);
        EXPECT_FALSE(see("Txt_Title"));
        EXPECT_EQ(balance("DiamondsNum"), diamonds + 100);
    }
    EXPECT_EQ(bound, 1);

    openPopUp(PopUpConfirmBindTips::create());
    seconds(0.5f);
    picture("bind");
    Journey::press(KeyBack);
    seconds(0.5f);
    EXPECT_FALSE(see("Txt_Title"));
}

TEST_F(Dormant, QuestionsAreAnsweredOnce) {
    for (const bool second : {false, true}) {
        int closed = 0;
        openPopUp(ATTTipLayer::create())->Show(second, [&] { ++closed; });
        seconds(0.5f);
        EXPECT_EQ(read("TextTip").find('\n') != std::string::npos, second);
        picture(second ? "tracking-2" : "tracking-1");
        // "Yes" leaves the dialog open and doesn't call back, so the same dialog can still be
        // closed with "No".
        press("ButtonYes");
        EXPECT_EQ(closed, 0);
        press("ButtonNo");
        EXPECT_EQ(closed, 1);
        EXPECT_FALSE(see("TextTip"));
    }
    // The dialog isn't due by itself, but it opens when called directly, and the stored count must
    // then be 1.
    EXPECT_FALSE(PushNotificationTool::shouldPopOutTipsOfPushNotification());
    PushNotificationTool::popOutTipsOfPushNotification(Director::In().getRunningScene());
    seconds(0.5f);
    picture("push");
    Journey::press(KeyBack);
    EXPECT_EQ(KeyValueStore::getInt("CountOfPopOutPush"), 1);
}

TEST_F(Dormant, LogFollowsNewLines) {
    // Replaces all earlier lines, so that the counts below are exact: 2 at first, then 2 + 20 =
    // 22.
    DebugString = {"one", "two"};
    Director::In().getRunningScene()->addChild(LogBtnLayer::create());
    const auto count = [this] { return dynamic_cast<ui::ListView&>(*waitFor("listView")).getItems().size(); };
    press("SHOW_LOG");
    EXPECT_EQ(count(), 2u);
    for (int i = 0; i < 20; ++i) DebugString.push_back("line");
    seconds(0.1f);
    EXPECT_EQ(count(), 22u);
    picture("log");
    press("Clear");
    EXPECT_EQ(count(), 0u);
    // Buttons must keep working while the director is paused, or "Resume" could not be pressed.
    press("Pause");
    EXPECT_TRUE(Director::In().isPaused());
    press("Resume");
    EXPECT_FALSE(Director::In().isPaused());
    press("SHOW_LOG");
    EXPECT_FALSE(see("listView"));
}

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
    // Leaves an empty place at index 0, so the other texts keep their indices and the total stays
    // 3. The second text moves left by the removed width of 40, from 90 to 50.
    row->removeChildTextAtIndex(0);
    EXPECT_EQ(row->getTextAtIndex(0), nullptr);
    EXPECT_EQ(row->getTextAtIndex(1)->getPosition().x, 50);
    EXPECT_EQ(row->getCurrentTotalCountOfChildText(), 3);
    row->removeChildTextAtIndex(2);
    // Gets index 3, although only one text is left: places of removed texts aren't used again.
    append(10);
    EXPECT_EQ(row->getTextAtIndex(3)->getPosition().x, 115) << "behind the last one that is still there";
    EXPECT_EQ(row->getTextAtIndex(4), nullptr);
}
