/*
 * Declares a table whose rows show models from one of two lists. The layer is the table's data
 * source and delegate: it answers for the number, size and cell of each row from the list that is
 * current. A cell refers to the model it shows and reports changes through two callbacks.
 */
#pragma once

#include "engine/draw/ColorLayer.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNode.h"
#include "ui/lists/WTableView.h"

// How a table is used: rows that are changed, grow, and come from one of two lists.

struct TableViewDemoModel {
    std::string name;
    bool isMale = false;
    int value = 0;
    bool isExpanded = false;
};

class TableViewDemoCell : public WTableViewCell {
public:
    static RefPtr<TableViewDemoCell> create() { return make<TableViewDemoCell>(); }
    bool init() override;

    void updateCellWithData(TableViewDemoModel& newModel);
    // Needs the highlight layer to exist already.
    void setIsHighLighted(bool on) { highlight->setVisible(on); }

    // The row shows something else, or has another size.
    std::function<void(TableViewDemoCell&)> onChanged, onResized;

private:
    // Not owned. Adding to or removing from the layer's vector can move its models, which would
    // leave this pointing at nothing valid.
    TableViewDemoModel* model = nullptr;
    RefPtr<ColorLayer> highlight, extra;
    RefPtr<ui::Text> label, sex;
};

// The table interfaces are inherited privately, so only the layer itself can hand itself to a
// table as source or delegate.
class TableViewDemoLayer : public CsbLayer_abstract, WTableViewDataSource, WTableViewDelegate {
public:
    static RefPtr<TableViewDemoLayer> create() { return make<TableViewDemoLayer>(); }
    bool init() override;

private:
    Size tableCellSizeForIndex(WTableView* table, long idx) override;
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView* table, long idx) override;
    long numberOfCellsInTableView(WTableView*) override { return long(current().size()); }
    void tableCellTouched(WTableView*, WTableViewCell*) override {}
    void tableCellHighlight(WTableView*, WTableViewCell* cell) override;
    void tableCellUnhighlight(WTableView*, WTableViewCell* cell) override;

    std::vector<TableViewDemoModel>& current() { return lists[shown]; }
    void switchDataSource();

    std::vector<TableViewDemoModel> lists[2];
    // Index into `lists`, so only 0 or 1.
    size_t shown = 0;
    RefPtr<WTableView> table;
};
