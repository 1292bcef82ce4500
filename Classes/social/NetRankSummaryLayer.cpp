/*
 * Shows the player's group after a change of rank or at the end of a season. At a season's end the
 * list just stands there, and the continue button opens NetRankGroupSummaryLayer, which inherits
 * the callback. After a change of rank, init() locks the pop-up, and a separate copy of the
 * player's row travels to its new place while the table scrolls along. setMoving(false) ends both
 * the normal course and the early exit, or else the button would stay hidden.
 */
#include "social/NetRankSummaryLayer.h"

#include <algorithm>
#include <cstdlib>

#include "core/MultiLanguageUtils.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "social/NetRankCell.h"
#include "social/NetRankDataMgr.h"
#include "social/NetRankGroupSummaryLayer.h"

using NetModelSpace::NetRankInfo;

namespace {

NetRankDataMgr& ranks() { return *NetRankDataMgr::getInstance(); }

// A quarter of a second per row, within limits: 2 rows take 1.5 seconds instead of 0.5, 8 rows
// take 2, and 20 rows take 3 instead of 5.
float getMoveSeconds(int rankDifference) { return std::clamp(float(std::abs(rankDifference)) * 0.25f, 1.5f, 3.0f); }

}  // namespace

bool NetRankSummaryLayer::init(EN_NET_RANK_SUMMARY_TYPE newType, std::function<void()> newDone) {
    if (!BaseLayer::init()) return false;
    type = newType;
    done = std::move(newDone);
    initRootNode("2021NetRank/NetRankSummaryLayer.csb", true);
    const bool isOver = type == EN_NET_RANK_SUMMARY_TYPE::SeasonOver;
    setTextWithLanguage(find<ui::Text>("TitleText"), NetRankDataMgr::getGroupInfo(ranks().getLevel()).nameId);
    setTextWithLanguage(find<ui::Text>("DescText"), isOver ? text::seasonIsOver : text::rankHasChanged);
    onTap("ContinueButton", [this] { continueBtnClicked(); });

    Node* const panel = find<Node>("TableViewPanel");
    table = NetRankTableView::create(panel->getContentSize());
    panel->addChild(table);
    table->show(EN_NET_RANK_TYPE::OwnGroup);
    if (isOver) return true;
    // Locked already during the short delay, so that neither a touch nor a list event shifts the
    // table before the row starts.
    setMoving(true);
    after(0.1f, [this] { updateNetRankChanged(); });
    return true;
}

void NetRankSummaryLayer::keyBackCallBack() {
    auto* const button = find<ui::Button>("ContinueButton");
    if (button->isVisible()) button->click();
}

void NetRankSummaryLayer::continueBtnClicked() {
    const auto callback = done;
    const bool isOver = type == EN_NET_RANK_SUMMARY_TYPE::SeasonOver;
    leave();
    isOver ? void(openPopUp(NetRankGroupSummaryLayer::create(callback))) : callback();
}

void NetRankSummaryLayer::setMoving(bool moving) {
    // While the row moves, a reload would pull the table away from under it.
    table->followsChanges = !moving;
    table->setTouchEnabled(!moving);
    find<Node>("ContinueButton")->setVisible(!moving);
}

// Moves the player's new row over the old list to its new rank, and fetches the new list meanwhile. If that is late,
// the old list is reordered.
void NetRankSummaryLayer::updateNetRankChanged() {
    const NetRankInfo entry = ranks().getNewestNetRankInfo();
    const NetRankListData& list = ranks().getList(EN_NET_RANK_TYPE::OwnGroup);
    const int from = list.getIndexOf(entry.guestId), to = list.getIndexByRank(entry.netRank);
    // Without a row to start from or a row with the new rank there is nothing to animate.
    if (from < 0 || to < 0) return setMoving(false);

    const RefPtr<NetRankCell> row = NetRankCell::create();
    row->updateCellWithData(entry, EN_NET_RANK_TYPE::OwnGroup);
    row->addWhiteBorder();
    row->setAnchorPoint({0, 0.5f});
    row->setPosition(table->getRowPosition(from));
    // Added beside the table, not into it, so that scrolling the table doesn't carry the row
    // along.
    table->getParent()->addChild(row);
    // These are row indices, so separators on the way count too.
    const float seconds = getMoveSeconds(to - from);
    table->tableViewScrollTo(to, seconds, *row);
    // Sent after `from` and `to` are known, because the reply replaces the rows behind `list`.
    ranks().init_network(nullptr);
    after(seconds, [this, row] {
        row->removeFromParent();
        ranks().useNewestNetRankInfo();
        // The table still ignores list events here, so it must be reloaded by hand before it is
        // unlocked.
        table->show(EN_NET_RANK_TYPE::OwnGroup);
        setMoving(false);
    });
}
