#pragma once

#include "social/NetRankDataMgr.h"
#include "ui/lists/WTableView.h"

// One of the leaderboards as a table, which follows every change of it.
class NetRankTableView : public WTableView, private WTableViewDataSource {
public:
    static RefPtr<NetRankTableView> create(Size viewSize) { return make<NetRankTableView>(viewSize); }
    using WTableView::init;
    bool init(Size viewSize);

    // Otherwise it stays as it is until it is shown again.
    bool followsChanges = true;

    // With the player's own row in the middle, as far as the ends allow.
    void show(EN_NET_RANK_TYPE newType);
    // The left end of a row in the view, at half its height.
    Vec2 getPlaceOf(int index) const;
    // As near to the middle as it gets, while another node travels to the place in the view where it arrives.
    void tableViewScrollTo(int index, float seconds, Node& traveller);

    // Of the content, with this row in the middle.
    static float getCentredOffset(int index, int rows, float viewHeight);

private:
    float getOffsetFor(int index) const;
    void load();
    void refresh();

    Size cellSizeForTable(WTableView*) override;
    long numberOfCellsInTableView(WTableView*) override;
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView*, long idx) override;

    EN_NET_RANK_TYPE type = EN_NET_RANK_TYPE::OwnGroup;
    NetRankListData list;  // as it is shown
};
