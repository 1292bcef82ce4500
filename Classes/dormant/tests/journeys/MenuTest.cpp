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
#include "tests/journeys/Gallery.h"

TEST_F(Dormant, UnlockConditionsDependOnMatchesAndLeague) {
    const UnlockCondition conditions[] = {
        christmas2019,      champPkgSystem,   localNetVersusSystem, tutorialMiddleHit,
        tutorialQualityHit, tournamentSystem, worldCupSystem,       levelActivity_SpringFestival2020};
    for (const auto& [matches, league, open] : {std::array{0, 2, 6}, {1, 0, 2}, {1, 1, 4}}) {
        server->setValues(player, R"({"totalGameV3X":)" + std::to_string(matches) + R"(,"LeagueTrophyUNLOCK":)" +
                                      std::to_string(league) + "}");
        enterAgain();
        EXPECT_EQ(std::ranges::count_if(conditions, &UnlockCondition::isOpen), open) << matches << " " << league;
    }
}

TEST_F(Dormant, ProfileButtonsShowRanksBindAccountsAndLogOut) {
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
        page->getParent()->addChild(tabs[i]);
    }
    bindProfileTabs(*page, dynamic_cast<ui::Button&>(*tabs[0]), dynamic_cast<ui::Button&>(*tabs[1]));
    for (const size_t tab : {1, 0}) {
        tap("tab" + std::to_string(tab));
        EXPECT_EQ(page->isVisible(), tab == 0);
    }

    bindProfileButtons(*page);
    const auto press = [&](const char* name) {
        page->find<Node>(name)->setVisible(true);
        seconds(0.5f);
        tap(name);
        seconds(2);
    };
    press("RankingBtn");
    const std::string calls = Files::read(profile.path + "calls.log");
    EXPECT_NE(calls.find("submitScore"), std::string::npos);
    page->find<Node>("RankingBtn")->setVisible(false);
    press("WxLoginBtn");
    EXPECT_FALSE(see("WxLoginBtn")) << "the button is hidden once an account is bound";
    press("LogoutBtn");
    EXPECT_FALSE(see("guestId"));
}

TEST_F(Dormant, LanguageAndSoundSettingsAreSaved) {
    const RefPtr<SettingLayer> screen = SettingLayer::create();
    openPopUp(screen);
    const MyLanguageType before = MultiLanguageUtils::getCurrentLanguageType();
    for (const auto& [step, language] : {std::pair(1, "繁體中文"), {-1, "简体中文"}, {-1, "English"}}) {
        MoreSettings::changeLanguage(*screen, step);
        EXPECT_EQ(text("LanguageTxt"), language);
    }
    MoreSettings::showAbout(*screen);
    seconds(1);
    picture("settings-about");
    MoreSettings::close(*screen, before);
    waitFor("ButtonMatch");
    seconds(2);
    picture("menu-english");
    MultiLanguageUtils::setCurrentLanguageType(before);

    for (const bool on : {false, true}) {
        MoreSettings::switchMusic();
        MoreSettings::switchEffects();
        SoundControl::destroyInstance();  // the next instance reads the saved settings
        EXPECT_EQ(SoundControl::sharedCenter()->musicOn, on);
        EXPECT_EQ(SoundControl::sharedCenter()->effectsOn, on);
    }
}

TEST_F(Dormant, MenuEntriesShowBadgesAndTips) {
    const RefPtr<Node> entry = BaseNode::load("ResourcesV300/Deduzezar5Node/NetRankNode.csb");
    const RefPtr<Node> room = Node::create();
    room->setPosition({568, 320});
    room->addChild(entry);
    Director::In().replaceScene(createScene(make<Layer>()));
    steps(1);
    Director::In().getRunningScene()->addChild(room);
    dynamic_cast<NetRankNode&>(*entry).setClickedCallback([this] { heard += "tapped "; });
    for (bool hasBadge : {false, true}) {
        Events::In().dispatch(NetRankNode::badgeEvent, &hasBadge);
        EXPECT_EQ(bool(see("ANM_Dot_Info")), hasBadge);
    }
    tap("BgButton");
    positionCenterInScreen(*entry);
    EXPECT_EQ(entry->getPosition().y, Director::In().getWinSize().height / 2 - 435);

    RefPtr<TipsNodeWithCallback> tip = TipsNodeWithCallback::create();
    tip->initAfterLoadFromCsb({{"tip", {255, 255, 255}}});
    tip->onDestroyed = [this] { heard += "gone "; };
    room->addChild(std::exchange(tip, nullptr));
    for (int i = 0; i < 2; ++i) showSpecialTips(*entry);
    seconds(1);
    picture("spare-tips");
    EXPECT_EQ(text("TipsText"), getStringWithId(text::rarestQuality));
    seconds(2);
    EXPECT_EQ(heard, "tapped gone ");
}

TEST_F(Gallery, DailyGiftEntryReportsTaps) {
    int taps = 0;
    const RefPtr<Node> tree = BaseNode::load("ResourcesV300/Deduzezar5Node/DailySignInNode.csb");
    dynamic_cast<DailySignInNode&>(*tree).setClickedCallback([&] { ++taps; });
    tree->setPosition({568, 320});
    room->addChild(tree);
    steps(1);
    picture("entry-daily-gift");
    tap("BgButton");
    EXPECT_EQ(taps, 1);
}
