#pragma once

#include "social/NetRankDataMgr.h"
#include "ui/lists/WTableView.h"

// Table view of a leaderboard, updated whenever that changes.
class NetRankTableView : public WTableView, private WTableViewDataSource {
public:
    static RefPtr<NetRankTableView> create(Size viewSize) { return make<NetRankTableView>(viewSize); }
    using WTableView::init;
    bool init(Size viewSize);

    // If false, the table ignores changes of the leaderboard.
    bool followsChanges = true;

    // Shows a leaderboard with the player's own row in the middle, as far as the ends allow.
    void show(EN_NET_RANK_TYPE newType);
    // Position of a row in the view: the middle of its left edge.
    Vec2 getRowPosition(int index) const;
    // Scrolls a row to the middle while `movingRow` moves to the place where that row arrives.
    void tableViewScrollTo(int index, float seconds, Node& movingRow);

    // Scroll offset that centres a row, as far as the ends allow.
    static float getCentredOffset(int index, int rows, float viewHeight);

private:
    float getOffsetFor(int index) const;
    void load();
    void refresh();

    Size cellSizeForTable(WTableView*) override;
    long numberOfCellsInTableView(WTableView*) override;
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView*, long idx) override;

    EN_NET_RANK_TYPE type = EN_NET_RANK_TYPE::OwnGroup;
    NetRankListData list;  // copy of the list that is shown
};
