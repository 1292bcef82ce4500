/*
 * Keeps cells only for the rows in sight. Row sizes from the data source are summed up into start
 * positions, these give the content size, and a scroll offset is turned back into a range of rows.
 * A scroll notice moves cells outside that range to a free list and asks the data source for the
 * missing ones, which it can fill from that list. After a change of the data, positions and size
 * are rebuilt before cells get new places.
 */
#include "ui/lists/WTableView.h"

#include <algorithm>

RefPtr<WTableView> WTableView::create(WTableViewDataSource* source, Size viewSize, Node* container) {
    const RefPtr<WTableView> table = new WTableView;
    if (!table->initWithViewSize(viewSize, container)) return nullptr;
    // Set only after initialising: until then countRows() is 0, so a scroll notice during the
    // setup asks for no cells.
    table->dataSource = source;
    table->_updateCellPositions();
    table->_updateContentSize();
    return table;
}

bool WTableView::initWithViewSize(Size size, Node* newContainer) {
    if (!WScrollView_raw::initWithViewSize(size, newContainer)) return false;
    setDirection(Vertical);
    // The table listens to its own scrolling, as this is what creates and recycles cells. Others
    // are told through tableDelegate.
    setDelegate(this);
    return true;
}

// ---- Positions of rows

void WTableView::_updateCellPositions() {
    // One entry more than there are rows: sizes 50, 30 and 20 give 0, 50, 80, 100. Without rows
    // the single 0 remains, so back() stays valid.
    positions = {0};
    for (long row = 0, count = countRows(); row < count; ++row) {
        const Size size = dataSource->tableCellSizeForIndex(this, row);
        positions.push_back(positions.back() + (isHorizontal() ? size.width : size.height));
    }
}

void WTableView::_updateContentSize() {
    const Size view = getViewSize();
    const float length = positions.back();
    if (positions.size() == 1) {
        setContentSize({});
    } else {
        setContentSize(isHorizontal() ? Size{length, view.height} : Size{view.width, length});
    }
    // Keeps the offset unless the direction has changed or reloadData() has set oldDirection to
    // -1.
    if (std::exchange(oldDirection, getDirection()) == getDirection()) return;
    setContentOffset(isHorizontal() ? Vec2{} : Vec2{0, minContainerOffset().y});
}

Vec2 WTableView::_offsetFromIndex(long idx) {
    const float start = positions[size_t(idx)];
    const Vec2 corner = isHorizontal() ? Vec2{start, 0} : Vec2{0, start};
    if (fillOrder == BottomUp) return corner;
    // TopDown counts from the top while y points up: with rows of 50, 30 and 20, row 1 lies at 100
    // - 50 - 30 = 20.
    return {corner.x, getContentSize().height - corner.y - dataSource->tableCellSizeForIndex(this, idx).height};
}

// The row at this point: the first one for points before it, `none` beyond the last one.
long WTableView::_indexFromOffset(Vec2 point) const {
    if (fillOrder == TopDown) point.y = getContentSize().height - point.y;
    // Finds the first start beyond the point; the row before it holds the point. With starts 0,
    // 50, 80, 100, a point at 50 gives row 1, and one at 100 gives none.
    const auto next = std::upper_bound(positions.begin(), positions.end(), isHorizontal() ? point.x : point.y);
    return next == positions.end() ? WTableViewCell::none : std::max(0L, long(next - positions.begin()) - 1);
}

void WTableView::setVerticalFillOrder(VerticalFillOrder order) {
    if (std::exchange(fillOrder, order) != order && !cells.empty()) reloadData();
}

// ---- Cells

void WTableView::WScrollViewDelegate_scrollViewDidScroll(WScrollView_raw*) {
    const long count = countRows();
    if (count == 0) return;
    if (tableDelegate) tableDelegate->WScrollViewDelegate_scrollViewDidScroll(this);

    const Rect seen = getVisibleArea();
    Vec2 start = seen.origin, end{seen.right(), seen.top()};
    if (fillOrder == TopDown) std::swap(start.y, end.y);
    const auto rowAt = [&](Vec2 point) {
        const long row = _indexFromOffset(point);
        return row == WTableViewCell::none ? count - 1 : row;
    };
    // Points beyond the ends still give existing rows, so a table pulled too far keeps its end
    // cells.
    const long first = rowAt(start), last = rowAt(end);
    while (!cells.empty() && cells.begin()->first < first) _moveCellOutOfSight(cells.begin());
    while (!cells.empty() && cells.rbegin()->first > last) _moveCellOutOfSight(std::prev(cells.end()));
    for (long row = first; row <= last; ++row) {
        if (!cells.contains(row)) updateCellAtIndex(row);
    }
}

void WTableView::_setIndexForCell(long idx, WTableViewCell& cell) {
    cell.setAnchorPoint({});
    cell.setPosition(_offsetFromIndex(idx));
    cell.setIdx(idx);
}

void WTableView::_moveCellOutOfSight(Cells::iterator place) {
    const RefPtr<WTableViewCell> cell = place->second;
    cells.erase(place);
    // Otherwise the touch would tap the next row that reuses this cell.
    if (cell == touchedCell) unhighlight();
    // Comes before reset(), so that the delegate can still read the row from the cell.
    if (tableDelegate) tableDelegate->tableCellWillRecycle(this, cell);
    freeCells.push_back(cell);
    cell->reset();
    removeChild(cell, false);  // no cleanup: it is reused, with its animations
}

RefPtr<WTableViewCell> WTableView::dequeueCell() {
    if (freeCells.empty()) return nullptr;
    const RefPtr<WTableViewCell> cell = freeCells.front();
    freeCells.erase(freeCells.begin());
    return cell;
}

WTableViewCell* WTableView::cellAtIndex(long idx) const {
    const auto found = cells.find(idx);
    return found == cells.end() ? nullptr : found->second.get();
}

// ---- Changes of the data

void WTableView::reloadData() {
    while (!cells.empty()) _moveCellOutOfSight(cells.begin());
    // The cells must be gone by now: with no rows left, the scroll callback returns before
    // recycling any.
    _updateCellPositions();
    oldDirection = -1;  // makes _updateContentSize() scroll
    _updateContentSize();
}

void WTableView::updateCellAtIndex(long idx) {
    if (idx < 0 || idx >= countRows()) return;
    // The old cell goes to the free list first, so that the data source can get it back from
    // dequeueCell().
    if (const auto old = cells.find(idx); old != cells.end()) _moveCellOutOfSight(old);
    const RefPtr<WTableViewCell> cell = dataSource->tableCellAtIndex(this, idx);
    if (!cell) return;
    cells[idx] = cell;
    _setIndexForCell(idx, *cell);
    if (cell->getParent() != getContainer()) addChild(cell);
}

void WTableView::insertCellAtIndex(long idx) {
    if (idx >= 0 && idx < countRows()) moveRows(idx, 1);
}

void WTableView::removeCellAtIndex(long idx) {
    // The data source has already lost the row, so the index of a removed last row equals the
    // count.
    if (idx < 0 || idx > countRows()) return;
    if (const auto removed = cells.find(idx); removed != cells.end()) _moveCellOutOfSight(removed);
    moveRows(idx + 1, -1);
}

// Renumbers all rows from this one on, and creates cells for rows that have become visible.
void WTableView::moveRows(long from, long by) {
    _updateCellPositions();
    _updateContentSize();
    // The map is emptied before it is refilled, or a renumbered cell could replace the next one:
    // inserting at 3 turns rows 3 and 4 into 4 and 5.
    for (const auto& [row, cell] : std::exchange(cells, {})) {
        const long now = row < from ? row : row + by;
        _setIndexForCell(now, *cell);
        cells[now] = cell;
    }
    setContentOffset(getContentOffset());
    relocateContainer(false);
}

// ---- Fingers

void WTableView::unhighlight() {
    // Cleared before the call, so that a callback which recycles the cell doesn't report it twice.
    const RefPtr<WTableViewCell> cell = std::exchange(touchedCell, nullptr);
    if (cell && tableDelegate) tableDelegate->tableCellUnhighlight(this, cell);
}

bool WTableView::onTouchBegan(Touch& touch) {
    if (!WScrollView_raw::onTouchBegan(touch)) return false;
    unhighlight();
    if (countFingers() != 1 || isTouchMoved()) return true;
    touchedCell = cellAtIndex(_indexFromOffset(getContainer()->convertTouchToNodeSpace(touch)));
    if (touchedCell && tableDelegate) tableDelegate->tableCellHighlight(this, touchedCell);
    return true;
}

void WTableView::onTouchMoved(Touch& touch) {
    WScrollView_raw::onTouchMoved(touch);
    if (isTouchMoved()) unhighlight();
}

void WTableView::onTouchEnded(Touch& touch) {
    const RefPtr<WTableViewCell> cell = touchedCell;
    if (cell && getViewRect().contains(touch.getLocation())) {
        unhighlight();
        if (tableDelegate) tableDelegate->tableCellTouched(this, cell);
    }
    touchedCell = nullptr;
    WScrollView_raw::onTouchEnded(touch);
}

void WTableView::onTouchCancelled(Touch& touch) {
    WScrollView_raw::onTouchCancelled(touch);
    unhighlight();
}

void WTableView::releaseTouches() {
    WScrollView_raw::releaseTouches();
    unhighlight();
}
