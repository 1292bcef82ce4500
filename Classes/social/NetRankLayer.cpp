/*
 * Runs the leaderboard page, where three tabs choose a list and a further panel shows all groups.
 * choose() marks the tab at once and asks NetRankDataMgr for its list; showTable() follows when
 * that succeeds. The header is redrawn on list events and the remaining time each second, while
 * the table listens for changes itself. showTable() and showGroups() share the same three panels,
 * so each sets the visibility of all of them.
 */
#include "social/NetRankLayer.h"

#include <algorithm>

#include "core/KeyBackControl.h"
#include "core/MultiLanguageUtils.h"
#include "engine/loop/Events.h"
#include "engine/ui/Text.h"
#include "social/NetRankDataMgr.h"
#include "social/NetRankUtils.h"
#include "ui/base/CommonUtils.h"

namespace {

// Drives both the tap handlers and the highlighting. Each button named here needs the children
// ImagePressed, ImageNormal and Text.
constexpr std::pair<const char*, EN_NET_RANK_TYPE> tabs[] = {{"ButtonNormal", EN_NET_RANK_TYPE::OwnGroup},
                                                             {"ButtonFriends", EN_NET_RANK_TYPE::FriendsOnly},
                                                             {"ButtonWorld", EN_NET_RANK_TYPE::World}};
constexpr Color4B chosenText = {58, 51, 46, 255}, otherText = {255, 255, 255, 255};
// The second size is 95 higher, as the table takes over the space of the hidden group header.
constexpr Size belowHeader = {712, 406}, withoutHeader = {712, 501};

NetRankDataMgr& ranks() { return *NetRankDataMgr::getInstance(); }

}  // namespace

bool NetRankLayer::init() {
    if (!BaseLayer::init()) return false;
    // Friends and world are fetched anew on each visit, when their tab is first chosen.
    ranks().clearDataOfFriendsAndWorld();
    initRootNode("2021NetRank/NetRankLayer.csb", false);
    table = NetRankTableView::create(belowHeader);
    find<Node>("TableViewPanel")->addChild(table);
    bindButtons();
    showHeader();
    schedule([this](float) { timeUpdate(); }, "timeUpdate", 1);

    // Shows the cached list at once, and fetches it again now and after each change of the player's rank.
    const auto refetch = [](void*) { ranks().init_network(nullptr); };
    Events::In().listen(NetRankDataMgr::rankEvent, refetch, this);
    Events::In().listen(
        NetRankDataMgr::listEvent, [this](void*) { showHeader(); }, this);
    // If the group isn't loaded, choose() below requests it itself, so fetching here too would
    // send two requests.
    if (ranks().getList(EN_NET_RANK_TYPE::OwnGroup).isLoaded) refetch(nullptr);
    choose(EN_NET_RANK_TYPE::OwnGroup);
    return true;
}

void NetRankLayer::bindButtons() {
    for (const auto& [button, type] : tabs) onTap(button, [this, type = type] { choose(type); });
    onTap("NetGroupButton", [this] { showGroups(); });
    onTap("ReturnButton", [this] { showTable(); });
    // While the list of groups is open, the back key returns to the leaderboard.
    KeyBackControl::In().pushKeyBackCallFunc(
        "", [this] { find<ui::Widget>("ReturnButton")->click(); }, find<Node>("PanelNetGroups"));
}

void NetRankLayer::showHeader() {
    NetRankUtils::showGroup(*find<Node>("NetRankGroupHeader"), ranks().getLevel());
    timeUpdate();
}

void NetRankLayer::timeUpdate() {
    // The season may have ended while the page is open; the timer then stays at zero.
    const int left = std::max(ranks().getLeftSeconds(), 0);
    const std::string time = CommonUtils::getLocalizedTimeString_daysOrSeconds(left);
    find<ui::Text>("TextTimer")->setString(getStringWithId(text::timeLeftInSeason) + " " + time);
}

void NetRankLayer::choose(EN_NET_RANK_TYPE type) {
    // Set before the request, because a loaded list calls back at once and the callback compares
    // its type with `chosen`.
    chosen = type;
    for (const auto& [button, each] : tabs) {
        Node* const tab = find<Node>(button);
        find<Node>(tab, "ImagePressed")->setVisible(each == type);
        find<Node>(tab, "ImageNormal")->setVisible(each != type);
        find<ui::Text>(tab, "Text")->setTextColor(each == type ? chosenText : otherText);
    }
    ranks().switchDataSource_network(type, ifAlive(this, [this, type](bool succeeded) {
                                         // A reply may come after the player has gone to another
                                         // tab. It is stored by then, but must not replace the
                                         // table he is looking at.
                                         if (succeeded && type == chosen) showTable();
                                     }));
}

void NetRankLayer::showTable() {
    const bool isGroup = chosen == EN_NET_RANK_TYPE::OwnGroup;
    find<Node>("PanelNetGroups")->setVisible(false);
    find<Node>("NetRankGroupHeader")->setVisible(isGroup);
    Node* const panel = find<Node>("TableViewPanel");
    panel->setVisible(true);
    // The order matters: the view takes its size from the panel, and show() computes the scroll
    // offset from the height of the view.
    panel->setContentSize(isGroup ? belowHeader : withoutHeader);
    table->setViewSize(panel->getContentSize());
    table->show(chosen);
    // A player without friends reads how to add some.
    const size_t rows = ranks().getList(chosen).rows.size();
    // The friends list counts the player himself, so a single row means no friends.
    const bool hasNoFriends = chosen == EN_NET_RANK_TYPE::FriendsOnly && rows < 2;
    auto* const emptyText = find<ui::Text>("Nobody");
    emptyText->setVisible(hasNoFriends || rows == 0);
    setTextWithLanguage(emptyText, hasNoFriends ? text::addFriends : text::noneYet);
}

void NetRankLayer::showGroups() {
    find<Node>("NetRankGroupHeader")->setVisible(false);
    find<Node>("TableViewPanel")->setVisible(false);
    find<Node>("PanelNetGroups")->setVisible(true);
    // handleListView() adds a new list to the panel on each call, so it runs only when the groups
    // are first opened.
    if (!std::exchange(hasGroups, true)) NetRankUtils::handleListView(*rootNode);
}
