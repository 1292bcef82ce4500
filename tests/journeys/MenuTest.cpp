/*
 * Taps through the menu by the names of its buttons and checks the pages that open and the values
 * that reach the server or the local store. Each test enters the game itself. Where it needs
 * progress, it stores values and enters again, so that the menu is built from them. Waits between
 * the taps let pages finish opening or closing before the next button is used.
 */
#include "NetSystem/store/UserDefaultNetDataCenter.h"
#include "engine/host/Host.h"
#include "engine/loop/Application.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "kit/KeyValueStore.h"
#include "match/PlayGroundMgr.h"
#include "menu/MenuEvent.h"
#include "simulation/Global.h"
#include "tests/journeys/WholeGame.h"

namespace {

class Menu : public WholeGame {};

}  // namespace

TEST_F(Menu, ButtonsUnlockWithProgress) {
    enterGame();
    waitSeconds(2);
    saveScreenshot("menu-newcomer");
    EXPECT_FALSE(findVisible("ShopNode"));
    tap("ButtonEquip");
    waitSeconds(1);
    saveScreenshot("menu-locked");

    // With these values the button tapped above in its locked state opens its page, and the back
    // key must lead from there to the menu.
    setStored({{key::gamesPlayed, 7}, {key::unlockedLeague, 2}});
    reenterGame();
    waitSeconds(2);
    saveScreenshot("menu");
    tap("ButtonEquip");
    waitSeconds(1.5f);
    saveScreenshot("menu-equipment");
    pressKey(KeyBack);
    waitSeconds(1.5f);
    EXPECT_TRUE(findVisible("ButtonMatch"));
    saveScreenshot("menu-again");
}

TEST_F(Menu, CourtFollowsTheUnlockedLeague) {
    enterGame();
    setStored({{key::unlockedLeague, 2}});
    reenterGame();
    // Set directly because no match is started here. Unlocked league 2 must then lead to the court
    // of node 3.
    Global::In().gameMode = GameMode::League;
    EXPECT_EQ(PlayGroundMgr::getInGamePlayGroundCsbName(), "GameBg/GameBgNode3.csb") << "even without trophies";
}

TEST_F(Menu, PlayerChangesNameAndLooks) {
    enterGame();
    setStored({{key::gamesPlayed, 20}, {key::gamesWon, 7}});
    reenterGame();
    waitSeconds(1);
    tap("profileBtn");
    waitSeconds(1.5f);
    saveScreenshot("menu-profile");
    tap("editorName");
    waitSeconds(1);
    tap("nameInput");
    // Tells the host which word to refuse, so confirming it brings up a tip and leaves the name
    // page open for another try.
    host::call("refuseWord", "笨蛋");
    Input::In().text("笨蛋");
    tap("ConfirmBtn");
    waitFor("TipsText");
    waitSeconds(0.5f);
    saveScreenshot("menu-name-refused");
    tap("nameInput");
    // The two backspaces remove the two refused characters. Twelve new ones follow, of which the
    // first ten must be kept.
    Input::In().text("\b\b羽毛球小王子真的很厉害呀");
    waitSeconds(1);
    saveScreenshot("menu-name");
    tap("ConfirmBtn");
    waitFor("orange");
    waitSeconds(1);
    tap("orange");
    tap("female");
    waitSeconds(0.5f);
    saveScreenshot("menu-looks");
    tap("ConfirmBtn");
    waitSeconds(1.5f);
    saveScreenshot("menu-profile-new");
    const std::string name = "羽毛球小王子真的很厉";
    EXPECT_EQ(server->getProfile(player)["Name"].toText(), name) << "names are limited to ten characters";
    EXPECT_EQ(server->getProfile(player)["HairColor"].toText(), "orange");

    // A name can be confirmed without a change.
    tap("editorName");
    waitSeconds(1);
    tap("ConfirmBtn");
    waitFor("yellow");
    waitSeconds(1);
    tap("yellow");
    tap("ConfirmBtn");
    waitSeconds(1);
    // The second visit changes the hair colour alone; the shortened name must survive it.
    EXPECT_EQ(server->getProfile(player)["Name"].toText(), name);
    EXPECT_EQ(server->getProfile(player)["HairColor"].toText(), "yellow");
}

TEST_F(Menu, EventsOpenItsPages) {
    enterGame();
    waitSeconds(1);
    constexpr struct {
        MenuEvent event;
        const char* page;
    } pages[] = {{MenuEvent::Equipment, "MenuEquip"},
                 {MenuEvent::GameLobby, "GameLobby"},
                 {MenuEvent::GiftPacks, "Gift2021"},
                 {MenuEvent::Community, "share_cn"}};
    // No page is closed between the events, so each has to work from wherever the previous one
    // led.
    for (const auto& [event, page] : pages) {
        notifyMenu(event);
        waitFor(page);
    }
}

// A page opened behind another one would show its tutorial hint there, which blocks all touches.
TEST_F(Menu, ButtonsBehindAPageAreDisabled) {
    enterGame();
    waitSeconds(2);
    tap("profileBtn");
    // Taps the point where the button lies, as a finger would, because the profile page covers the
    // button itself.
    tap(middleOf("ButtonMatch"));
    waitSeconds(1);
    tap("buttonGreen");  // agrees to the terms
    waitSeconds(1);
    // Remembered while the page is open, because the taps below come when its button is fading or
    // gone.
    const Vec2 nameButton = middleOf("editorName");
    tap("BackBtn");
    tap(nameButton);  // is fading out
    waitSeconds(0.3f);
    tap(nameButton);  // has faded out
    waitSeconds(2);
    EXPECT_FALSE(findVisible("nameInput"));
    EXPECT_FALSE(findVisible("TextRankpg"));
    // Once the page has closed, the same button must work again.
    tap("ButtonMatch");
    waitFor("TextRankpg");
}

// The game and its clock are suspended in the background.
TEST_F(Menu, ClockIsSynchronisedOnResume) {
    enterGame();
    waitSeconds(1);
    int resumes = 0;
    // The notice is called "pause", and exactly one must arrive during the whole trip to the
    // background and back. The listener is tied to the running scene.
    Events::notifications().listen(
        "pause", [&](void*) { ++resumes; }, Director::In().getRunningScene());
    Application::In().applicationDidEnterBackground();
    EXPECT_TRUE(Director::In().isStopped());
    // The clock moves on by an hour while the game is stopped. That is far more than the tolerance
    // of 3 seconds below, so a time kept from before would be noticed.
    now += 3600;
    Application::In().applicationWillEnterForeground();
    EXPECT_FALSE(Director::In().isStopped());
    EXPECT_EQ(resumes, 1);
    waitSeconds(3);
    EXPECT_NEAR(Global::getTimeNowSecondsSince1970_COMMON(), now, 3);
}

TEST_F(Menu, MusicChoiceIsSaved) {
    enterGame();
    waitSeconds(1);
    tap("SettingNode");
    waitSeconds(1);
    saveScreenshot("menu-settings");
    tap("musicPlusBtnL");
    // Read directly after the tap: the choice must be stored at once, not when the page is left.
    EXPECT_EQ(KeyValueStore::getInt("trackID"), 3);
    tap("CommunitesBtn");
    waitSeconds(1);
    saveScreenshot("menu-community");
    tap("SettingBtn");
}

TEST_F(Menu, DeletedAccountIsReplaced) {
    enterGame();
    waitSeconds(1);
    tap("SettingNode");
    waitSeconds(1);
    // Both taps go to the same point, 80 units left of the button's middle, so the second one hits
    // whatever has opened there in the meantime.
    const Vec2 leftHalf = middleOf("delectData") - Vec2{80, 0};
    tap(leftHalf);
    waitSeconds(0.8f);
    tap(leftHalf);  // a second tap doesn't confirm
    waitSeconds(1);
    // Copied before the deletion, because entering the game again gives player a new value.
    const int deletedPlayer = player;
    tap("YES");
    waitSeconds(1.5f);
    saveScreenshot("menu-deleted");
    // The first YES confirms the deletion, this one answers the dialog that follows. After it the
    // game can be entered anew.
    tap("YES");
    enterGame();
    EXPECT_NE(player, deletedPlayer);
}

TEST_F(Menu, LobbyStartsAGoldPigMatch) {
    enterGame();
    setStored({{key::gamesPlayed, 2}, {key::goldPigPlaysLeft, 1}});
    reenterGame();
    waitSeconds(1);
    tap("ButtonLobby");
    waitSeconds(1);
    tap("buttonGreen");  // agrees to the terms
    waitSeconds(1.5f);
    saveScreenshot("menu-lobby");
    tap("PanelGoldPig");
    waitFor("leftTime");
    // Starting the match must use up the one play that was stored: 1 - 1 = 0.
    EXPECT_EQ(store().getDataForKey(key::goldPigPlaysLeft), 0);
}
