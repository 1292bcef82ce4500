#pragma once

#include <map>

#include "ui/lists/WScrollView_raw.h"

class WTableView;

// A reusable cell: shows one row of a table, later another one.
class WTableViewCell : public Node {
public:
    static constexpr long none = -1;

    long getIdx() const { return idx; }
    void setIdx(long row) { idx = row; }
    void reset() { idx = none; }

private:
    long idx = none;
};

// Data source of a table. Rows are numbered from 0.
class WTableViewDataSource {
public:
    virtual ~WTableViewDataSource() = default;
    virtual Size tableCellSizeForIndex(WTableView* table, long /*idx*/) { return cellSizeForTable(table); }
    virtual Size cellSizeForTable(WTableView*) { return {}; }
    // Fills and returns a cell from the table's dequeueCell(), or a new one if that gives null.
    virtual RefPtr<WTableViewCell> tableCellAtIndex(WTableView* table, long idx) = 0;
    virtual long numberOfCellsInTableView(WTableView* table) = 0;
};

class WTableViewDelegate : public WScrollViewDelegate {
public:
    // Called when a cell has been tapped.
    virtual void tableCellTouched(WTableView* table, WTableViewCell* cell) = 0;
    virtual void tableCellHighlight(WTableView*, WTableViewCell*) {}
    virtual void tableCellUnhighlight(WTableView*, WTableViewCell*) {}
    virtual void tableCellWillRecycle(WTableView*, WTableViewCell*) {}

protected:
    ~WTableViewDelegate() = default;
};

// A virtual list of any length: only visible rows have cells, and cells that leave the view are reused for other rows.
class WTableView : public WScrollView_raw, public WScrollViewDelegate {
public:
    enum VerticalFillOrder { TopDown = 0, BottomUp = 1 };

    static RefPtr<WTableView> create(WTableViewDataSource* source = nullptr, Size viewSize = {},
                                     Node* container = nullptr);

    WTableViewDataSource* dataSource = nullptr;
    WTableViewDelegate* tableDelegate = nullptr;

    VerticalFillOrder getVerticalFillOrder() const { return fillOrder; }
    void setVerticalFillOrder(VerticalFillOrder order);

    // Reloads all rows and scrolls to the top, or to the left end of a horizontal table.
    void reloadData();
    void updateCellAtIndex(long idx);
    // Call these after the data source has gained or lost the row.
    void insertCellAtIndex(long idx);
    void removeCellAtIndex(long idx);
    // Null while the row is out of sight.
    WTableViewCell* cellAtIndex(long idx) const;
    // An unused cell, or null.
    RefPtr<WTableViewCell> dequeueCell();

    void WScrollViewDelegate_scrollViewDidScroll(WScrollView_raw*) override;

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;

protected:
    bool initWithViewSize(Size size, Node* newContainer) override;
    void releaseTouches() override;

private:
    using Cells = std::map<long, RefPtr<WTableViewCell>>;

    bool isHorizontal() const { return getDirection() == Horizontal; }
    long countRows() { return dataSource ? dataSource->numberOfCellsInTableView(this) : 0; }
    void _updateCellPositions();
    void _updateContentSize();
    void moveRows(long from, long by);
    Vec2 _offsetFromIndex(long idx);
    long _indexFromOffset(Vec2 point) const;
    void _setIndexForCell(long idx, WTableViewCell& cell);
    void _moveCellOutOfSight(Cells::iterator cell);
    void unhighlight();

    VerticalFillOrder fillOrder = BottomUp;
    std::vector<float> positions{0};  // where each row starts along the table, and where the last one ends
    Cells cells;                      // in use, by row
    std::vector<RefPtr<WTableViewCell>> freeCells;
    RefPtr<WTableViewCell> touchedCell;
    int oldDirection = -1;  // at the last update of the size
};
