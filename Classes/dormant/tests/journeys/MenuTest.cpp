/*
 * Covers parts of the menu that are attached to a page or shown alone: unlock conditions, tabs and
 * buttons of the profile, settings, entries with badges, and tips. Tests on Dormant run within the
 * game and change stored or shared state, while those on WidgetTest put single nodes on a plain
 * background. Where a page is needed, it is shown first and its buttons are bound afterwards.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "core/MultiLanguageUtils.h"
#include "core/SoundControl.h"
#include "dormant/menu/Entries.h"
#include "dormant/menu/MoreSettings.h"
#include "dormant/menu/ProfileButtons.h"
#include "dormant/menu/UnlockConditions.h"
#include "dormant/tests/journeys/Dormant.h"
#include "dormant/widgets/TipsExtras.h"
#include "engine/loop/Events.h"
#include "kit/Files.h"
#include "menu/MenuProfile.h"
#include "menu/settings/SettingLayer.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(Dormant, UnlockConditionsDependOnGamesAndLeague) {
    const UnlockCondition conditions[] = {
        christmas2019,      champPkgSystem,   localNetVersusSystem, tutorialMiddleHit,
        tutorialQualityHit, tournamentSystem, worldCupSystem,       levelActivity_SpringFestival2020};
    // The rows are games, league and the expected number of open conditions. From the second to
    // the third row only the league rises, from 0 to 1, and two more conditions open.
    for (const auto& [games, league, open] : {std::array{0, 2, 6}, {1, 0, 2}, {1, 1, 4}}) {
        setStored({{key::gamesPlayed, games}, {key::unlockedLeague, league}});
        // The stored values are set first and the game is entered again before the conditions are
        // asked.
        reenterGame();
        EXPECT_EQ(std::ranges::count_if(conditions, &UnlockCondition::isOpen), open)
            << games << " games, league " << league;
    }
}

TEST_F(Dormant, ProfileTabsShowAndHideThePage) {
    const RefPtr<MenuProfile> page = MenuProfile::create();
    Director::In().replaceScene(createScene(page));
    const RefPtr<Node> tabs[] = {ui::Button::create("Riruvudur/UI/button-main.png"),
                                 ui::Button::create("Riruvudur/UI/button-main.png")};
    for (size_t i = 0; i < 2; ++i) {
        const RefPtr<ui::Text> title = ui::Text::create("tab", "", 30);
        title->setName("ShortcutText");
        tabs[i]->setName("tab" + std::to_string(i));
        tabs[i]->addChild(title);
        tabs[i]->setPosition({300 + 500 * float(i), 600});
        // The tabs are added next to the page, not into it. As its children they would vanish with
        // the page, and nothing could be tapped to bring it back.
        page->getParent()->addChild(tabs[i]);
    }
    bindProfileTabs(*page, dynamic_cast<ui::Button&>(*tabs[0]), dynamic_cast<ui::Button&>(*tabs[1]));
    // The page is visible at first, so the second tab is tapped before the first. In this order
    // each tap has to change something.
    for (const size_t tab : {1, 0}) {
        tap("tab" + std::to_string(tab));
        EXPECT_EQ(page->isVisible(), tab == 0);
    }
}

TEST_F(Dormant, ProfileButtonsShowRanksBindAccountsAndLogOut) {
    const RefPtr<MenuProfile> page = MenuProfile::create();
    Director::In().replaceScene(createScene(page));
    bindProfileButtons(*page);
    const auto showAndTap = [&](const char* name) {
        // Shown by hand, so that the tap finds the button whatever state the page has given it.
        page->find<Node>(name)->setVisible(true);
        waitSeconds(0.5f);
        tap(name);
        waitSeconds(2);
    };
    showAndTap("RankingBtn");
    const std::string calls = Files::read(profile.path + "calls.log");
    // Tapping the ranks also submits the player's score, which is visible only in the host's log.
    EXPECT_NE(calls.find("submitScore"), std::string::npos);
    page->find<Node>("RankingBtn")->setVisible(false);
    showAndTap("WxLoginBtn");
    EXPECT_FALSE(findVisible("WxLoginBtn")) << "the button is hidden once an account is bound";
    showAndTap("LogoutBtn");
    EXPECT_FALSE(findVisible("guestId"));
}

TEST_F(Dormant, LanguageIsChangedInTheSettings) {
    const RefPtr<SettingLayer> screen = SettingLayer::create();
    openPopUp(screen);
    const MyLanguageType before = MultiLanguageUtils::getCurrentLanguageType();
    // The steps move through a list in the order English, simplified, traditional. Starting at
    // simplified Chinese, +1 gives traditional, -1 leads back and another -1 gives English.
    for (const auto& [step, language] : {std::pair(1, "繁體中文"), {-1, "简体中文"}, {-1, "English"}}) {
        MoreSettings::changeLanguage(*screen, step);
        EXPECT_EQ(text("LanguageTxt"), language);
    }
    MoreSettings::showAbout(*screen);
    waitSeconds(1);
    saveScreenshot("settings-about");
    // Gets the language from before the changes, and the menu comes up again after closing.
    MoreSettings::close(*screen, before);
    waitFor("ButtonMatch");
    waitSeconds(2);
    saveScreenshot("menu-english");
    // The language is shared by the whole program and would otherwise stay English for the tests
    // that follow.
    MultiLanguageUtils::setCurrentLanguageType(before);
}

TEST_F(Dormant, SoundSettingsAreSaved) {
    // Both settings start switched on, so the first round turns them off and the second on again.
    for (const bool on : {false, true}) {
        MoreSettings::switchMusic();
        MoreSettings::switchEffects();
        SoundControl::destroyInstance();  // the next instance reads the saved settings
        EXPECT_EQ(SoundControl::sharedCenter()->musicOn, on);
        EXPECT_EQ(SoundControl::sharedCenter()->effectsOn, on);
    }
}

TEST_F(Dormant, LeaderboardEntryShowsItsBadgeAndReportsTaps) {
    const RefPtr<Node> entry = BaseNode::load("ResourcesV300/Deduzezar5Node/NetRankNode.csb");
    const RefPtr<Node> parent = Node::create();
    parent->setPosition({568, 320});
    parent->addChild(entry);
    Director::In().replaceScene(createScene(make<Layer>()));
    // Lets the new scene become the running one, because the entry is added to whatever scene is
    // running in the next line.
    runSteps(1);
    Director::In().getRunningScene()->addChild(parent);
    dynamic_cast<NetRankNode&>(*entry).setClickedCallback([this] { callbackLog += "tapped "; });
    for (bool hasBadge : {false, true}) {
        // The event carries a pointer to the loop's variable, so a listener must read the value at
        // once and not keep the pointer.
        Events::In().dispatch(NetRankNode::badgeEvent, &hasBadge);
        EXPECT_EQ(bool(findVisible("ANM_Dot_Info")), hasBadge);
    }
    tap("BgButton");
    EXPECT_EQ(callbackLog, "tapped ");
}

TEST_F(WidgetTest, MenuColumnIsPlacedByTheHeightOfTheWindow) {
    const RefPtr<Node> entry = Node::create();
    positionCenterInScreen(*entry);
    // In a window 640 high this gives 320 - 435 = -115.
    EXPECT_EQ(entry->getPosition().y, Director::In().getWinSize().height / 2 - 435);
}

TEST_F(WidgetTest, TipCallsBackWhenDestroyed) {
    int destroyed = 0;
    RefPtr<TipsNodeWithCallback> tip = TipsNodeWithCallback::create();
    tip->initAfterLoadFromCsb({{"tip", {255, 255, 255}}});
    tip->onDestroyed = [&] { ++destroyed; };
    // Hands over the test's own reference and leaves tip empty. If the test kept it, the tip would
    // outlive its removal from the background and the callback would not come.
    background->addChild(std::exchange(tip, nullptr));
    waitSeconds(3);
    EXPECT_EQ(destroyed, 1);
}

TEST_F(WidgetTest, MarkOfAnOrangeItemIsExplained) {
    const RefPtr<Node> mark = Node::create();
    mark->setPosition({568, 320});
    background->addChild(mark);
    // The second call comes while the first tip is still there, and the text must be right even
    // then.
    for (int i = 0; i < 2; ++i) showSpecialTips(*mark);
    waitSeconds(1);
    saveScreenshot("entry-tip");
    EXPECT_EQ(text("TipsText"), getStringWithId(text::rarestQuality));
}

TEST_F(WidgetTest, DailyGiftEntryReportsTaps) {
    int taps = 0;
    const RefPtr<Node> tree = BaseNode::load("ResourcesV300/Deduzezar5Node/DailySignInNode.csb");
    // The cast to a reference throws if the loaded tree has another type at its root, so the test
    // also checks that the layout creates the right class.
    dynamic_cast<DailySignInNode&>(*tree).setClickedCallback([&] { ++taps; });
    tree->setPosition({568, 320});
    background->addChild(tree);
    runSteps(1);
    saveScreenshot("entry-daily-gift");
    tap("BgButton");
    EXPECT_EQ(taps, 1);
}
