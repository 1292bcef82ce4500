/*
 * Builds the three kinds of league card from csb files and fills in their widgets. All of them get
 * icon, ribbon, title and coin amounts from fillCard; a locked card adds the trophies it takes to
 * unlock, an open one the trophy progress, and the unlocking one both. A league is a zero-based
 * index into the picture tables, the config and the list of received trophies.
 */
#include "modes/league/LeagueCards.h"

#include <algorithm>

#include "core/MultiLanguageUtils.h"
#include "economy/league/League2021Layer.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"

namespace {

// An entry left out would be a null pointer, which fillCard can't append to a path.
constexpr const char* icons[leagueCount] = {
    "1-Caddy",          "2-New-star",       "3-trump-card", "4-Hall-of-Fame", "5-Super-legend-1",
    "6-Super-legend-2", "7-Super-legend-3", "8-legend-1",   "9-legend-2",     "10-legend-3"};
constexpr int ribbons[leagueCount] = {1, 1, 1, 1, 2, 2, 2, 3, 3, 3};

const LeagueItem& getItem(int league) { return League2021Layer::loadJsonConfigIfEmpty()[size_t(league)]; }

// 5000 stays, 10000 is "10K", 1000000 is "1M".
std::string getCoinText(int coins) {
    constexpr int thousand = 1000, million = 1000000;
    if (coins < 10 * thousand) return std::to_string(coins);
    // Integer division drops the remainder: 12500 becomes "12K" and 1999999 becomes "1M".
    return coins < million ? std::to_string(coins / thousand) + "K" : std::to_string(coins / million) + "M";
}

// The card's csb must contain a text of this name, as the result is dereferenced at once.
ui::Text& label(Node* card, const char* name) { return *BaseNode::find<ui::Text>(card, name); }

void fillCard(Node* card, int league, bool open) {
    const std::string folder = "Riruvudur/2021league/icon/";
    const std::string ribbon = folder + "Ribbon-" + std::to_string(ribbons[league]);
    BaseNode::find<Node>(card, "Icon")->setPicture(folder + icons[league] + ".png");
    // Locked cards use a second picture of the same ribbon: league 4 takes Ribbon-2.png when open
    // and Ribbon-2-1.png when locked.
    BaseNode::find<Node>(card, "TitleBg")->setPicture(ribbon + (open ? ".png" : "-1.png"));
    setTextWithLanguage(&label(card, "TextTitle"), getItem(league).title);
    // Doubled before it is formatted, so an entry of 5000 shows "10K" here.
    label(card, "TextNum_0").setString(getCoinText(2 * getItem(league).enterCoin));
    label(card, "TextEnter_Coin").setString(getCoinText(getItem(league).enterCoin));
}

void showProgress(Node* card, int league) {
    const LeagueItem& item = getItem(league);
    // Capped, so that text and bar stop at full: 130 trophies with an end count of 100 show as
    // 100/100.
    const int trophies = std::min(League2021Layer::getReceiveList()[size_t(league)], item.endTrophyCnt);
    label(card, "WinCnt").setString("+" + std::to_string(item.trophyWin));
    label(card, "LoseCnt").setString(std::to_string(item.trophyLose));
    label(card, "TextRankpg").setString(std::to_string(trophies) + "/" + std::to_string(item.endTrophyCnt));
    BaseNode::find<ui::LoadingBar>(card, "LoadingBar_1")
        ->setPercent(100 * float(trophies) / float(std::max(item.endTrophyCnt, 1)));
}

void showCondition(Node* card, int league) {
    label(card, "TextLockCnt").setString(std::to_string(getItem(league).unLockTrophyCnt));
}

}  // namespace

RefPtr<Node> leagueCards::makeLocked(int league) {
    const RefPtr<Node> card = BaseNode::load("2021league/leaguelockitem.csb");
    fillCard(card, league, false);
    showCondition(card, league);
    return card;
}

RefPtr<Node> leagueCards::makeOpen(int league) {
    const RefPtr<Node> card = BaseNode::load("2021league/leagueunlockitem.csb");
    fillCard(card, league, true);
    showProgress(card, league);
    // These pictures count from 1, so league 0 takes bottom-1.png.
    BaseNode::find<ui::Layout>(card, "Panel_26")
        ->setBackgroundPicture("Riruvudur/2021league/box/bottom-" + std::to_string(league + 1) + ".png");
    return card;
}

RefPtr<Node> leagueCards::makeUnlocking(int league) {
    const RefPtr<Node> card = BaseNode::load("2021league/leagueunlockitem_animation.csb");
    fillCard(card, league, true);
    showCondition(card, league);
    showProgress(card, league);
    // Searches within the button, since the search from the whole card in fillCard fills just one
    // text of this name.
    label(BaseNode::find<Node>(card, "ButtonEnter2"), "TextEnter_Coin")
        .setString(getCoinText(getItem(league).enterCoin));
    BaseNode::find<Node>(card, "Sprite_52_0")
        ->setPicture("Riruvudur/2021league/box/bottom-" + std::to_string(league + 1) + ".png");
    return card;
}
