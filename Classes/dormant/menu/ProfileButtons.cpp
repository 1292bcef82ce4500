/*
 * Connects buttons of the profile page to login, logout and the leaderboard, and lets two tabs
 * switch the page's visibility. Callbacks that may come after the page is gone are wrapped in
 * ifAlive.
 */
#include "dormant/menu/ProfileButtons.h"

#include "NetSystem/login/UserLoginUtils.h"
#include "core/SoundControl.h"
#include "dormant/account/HostCalls.h"
#include "economy/league/League2021Layer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "menu/MenuProfile.h"
#include "ui/base/BaseNode.h"
#include "ui/base/CommonUtils.h"

void bindProfileButtons(MenuProfile& page) {
    page.onTap("RankingBtn", [] {
        // Submits the current cups first, then opens the leaderboard.
        ADSdk::getInstance()->submitScore(League2021Layer::getTotalCup());
        hostCalls::showLeaderBoard();
    });
    page.onTap("LogoutBtn", [] {
        UserLoginUtils_autoLogin::clearLoginedUserThirdPartyInfo();
        CommonUtils::transToLoginScene(false);
    });
    // Once one account is bound, both login buttons go and logout takes the Facebook button's
    // place. Logging in may finish late, hence ifAlive.
    const auto onBound = ifAlive(&page, [&page] {
        for (const char* button : {"FbLoginBtn", "WxLoginBtn"}) page.find<Node>(button)->setVisible(false);
        page.find<Node>("LogoutBtn")->setPosition(page.find<Node>("FbLoginBtn")->getPosition());
    });
    const auto bindAccountButton = [&](const char* button, HttpUserInfo::EN_ACCOUNT_TYPE type) {
        // The inner lambda copies type and onBound, because it runs after this function has
        // returned. The empty function means that the other outcome does nothing here.
        page.onTap(button,
                   [=] { UserLoginUtils_common::thirdPartyLogin(type, EN_LOGIN_TYPE::BindAccount, onBound, [] {}); });
    };
    bindAccountButton("FbLoginBtn", HttpUserInfo::Facebook);
    bindAccountButton("WxLoginBtn", HttpUserInfo::WeChat);
}

void bindProfileTabs(MenuProfile& page, ui::Button& first, ui::Button& second) {
    const auto choose = [&](bool isFirst) {
        const auto mark = [](ui::Button& tab, bool isChosen) {
            // The chosen tab is disabled, so it can't be tapped again; its label turns black and
            // the other one white.
            tab.setEnabled(!isChosen);
            BaseNode::find<ui::Text>(&tab, "ShortcutText")
                ->setTextColor(isChosen ? Color4B{0, 0, 0, 255} : Color4B{255, 255, 255, 255});
        };
        mark(first, isFirst);
        mark(second, !isFirst);
        page.setVisible(isFirst);
    };
    SoundControl::sharedCenter()->myPlayEffect("Panel_change");
    // Sets the first state directly, as no tap has happened yet.
    choose(true);
    BaseNode::onTap(first, ifAlive(&page, [=] { choose(true); }), "Panel_change");
    BaseNode::onTap(second, ifAlive(&page, [=] { choose(false); }), "Panel_change");
}
