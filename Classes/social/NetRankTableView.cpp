/*
 * Shows one leaderboard from its own copy of the rows, so that row count and contents agree until
 * load() takes the next copy. show() changes the list and jumps to the player, refresh() follows
 * list events while disturbing the view as little as possible, and tableViewScrollTo() animates a
 * change of rank. In a list longer than the view, the offset is negative at the top and 0 at the
 * bottom.
 */
#include "social/NetRankTableView.h"

#include <algorithm>

#include "NetSystem/connection/NetDataCenter.h"
#include "engine/loop/Events.h"
#include "engine/tree/Actions.h"
#include "social/NetRankCell.h"
#include "social/NetRankDataMgr.h"

namespace {

int playerId() { return NetDataCenter::getInstance()->getUserId(); }

}  // namespace

bool NetRankTableView::init(Size viewSize) {
    if (!initWithViewSize(viewSize, nullptr)) return false;
    dataSource = this;
    setVerticalFillOrder(TopDown);
    const auto follow = [this](void* changed) {
        if (followsChanges && *static_cast<EN_NET_RANK_TYPE*>(changed) == type) refresh();
    };
    Events::In().listen(NetRankDataMgr::listEvent, follow, this);
    return true;
}

void NetRankTableView::load() {
    list = NetRankDataMgr::getInstance()->getList(type);
    reloadData();
}

// ---- Scrolling

void NetRankTableView::show(EN_NET_RANK_TYPE newType) {
    type = newType;
    load();
    // A scroll still under way would otherwise override the offset set next.
    stopAnimatedContentOffset();
    // If the player isn't listed, the index is -1 and the offset comes out as the top of the list.
    setContentOffset({0, getOffsetFor(list.getIndexOf(playerId()))});
}

// Keeps the player's own row in view if it was visible, or else the scroll position.
void NetRankTableView::refresh() {
    // Checked before load(), while cells and indices still belong to the old rows.
    const bool isSelfVisible = cellAtIndex(list.getIndexOf(playerId()));
    // The lowest offset depends on the number of rows, so the distance from it is kept: -700 with
    // a minimum of -1000 becomes -900 with a minimum of -1200.
    const float fromTop = getContentOffset().y - minContainerOffset().y;
    load();
    setContentOffset({0, minContainerOffset().y + fromTop});
    relocateContainer(false);
    if (isSelfVisible && !isTouchMoved()) setContentOffset({0, getOffsetFor(list.getIndexOf(playerId()))}, true);
}

Vec2 NetRankTableView::getRowPosition(int index) const {
    // Rows count from the top but y grows upwards. If rows were 100 high, row 2 of a content 1000
    // high at offset -600 would be at 1000 - 600 - 250 = 150.
    const float fromTop = (float(index) + 0.5f) * NetRankCell::size.height;
    return {0, getContentOffset().y + getContentSize().height - fromTop};
}

void NetRankTableView::tableViewScrollTo(int index, float seconds, Node& movingRow) {
    const float from = getContentOffset().y, to = getOffsetFor(index);
    // getRowPosition() uses the present offset, so the scroll still to come is added.
    const Vec2 arrival = getRowPosition(index) + Vec2{0, to - from};
    // Hides the player's row in the table, as `movingRow` shows it.
    if (WTableViewCell* const left = cellAtIndex(list.getIndexOf(playerId()))) left->setVisible(false);
    const auto scroll = [this](float y) { setContentOffset({0, y}); };
    // Both actions share duration and easing, so the row meets its gap exactly.
    runAction(act::easeSineInOut(act::tween(seconds, from, to, scroll)));
    movingRow.runAction(act::easeSineInOut(act::moveTo(seconds, arrival)));
}

float NetRankTableView::getOffsetFor(int index) const {
    return getCentredOffset(index, int(list.rows.size()), getViewSize().height);
}

// A list that is shorter than the view is aligned to the top.
float NetRankTableView::getCentredOffset(int index, int rows, float viewHeight) {
    const float row = NetRankCell::size.height;
    const float atTop = viewHeight - row * float(rows);
    const float centred = float(index + 1 - rows) * row + (viewHeight - row) / 2;
    // With rows 100 high and a view of 400, 20 rows give a top of -1600: row 10 is centred at
    // -750, row 0 is held at -1600 and row 19 at 0. With 2 rows both limits are 200.
    return std::max(std::min(centred, std::max(0.0f, atTop)), atTop);
}

// ---- Rows

Size NetRankTableView::cellSizeForTable(WTableView*) { return NetRankCell::size; }
long NetRankTableView::numberOfCellsInTableView(WTableView*) { return long(list.rows.size()); }

RefPtr<WTableViewCell> NetRankTableView::tableCellAtIndex(WTableView*, long idx) {
    const RefPtr<WTableViewCell> used = dequeueCell();
    const RefPtr<NetRankCell> cell = used ? static_cast<NetRankCell*>(used.get()) : NetRankCell::create().get();
    // A reused cell may be the one that tableViewScrollTo() has hidden.
    cell->setVisible(true);
    cell->updateCellWithData(list.rows[size_t(idx)], type);
    return cell;
}
