/*
 * Splits a table into rows, cells, a data source and a layer that are linked by two small callback
 * interfaces. The layer contains the data source, and the data source refers back to the layer as
 * its owner, so neither a cell nor the data source has to know the layer's class. What a tap
 * changes is kept in the row's data, not in the cell, and so survives when the cell is reused.
 */
#pragma once

#include "engine/loop/ColorLayer.h"
#include "engine/ui/Text.h"
#include "ui/base/CsbNode.h"
#include "ui/lists/WTableView.h"

// Demo of a table view with two lists, whose rows can be changed and expanded. A row reports taps to the data source,
// which asks its owner to refresh the row or the table.

struct TableViewDemoModel {
    std::string name;
    bool isMale = false;
    int value = 0;
    // Decides both the width of the row and whether its extra part is visible.
    bool isExpanded = false;
};

// Declared early because the interface below names the class before its definition.
class TableViewDemoCell;

// What a cell reports after it has changed its row. The two cases are separate because only
// expanding affects the layout.
class ProtocolTableViewDemoCell {
public:
    virtual void ProtocolTableViewDemoCell_addValueBtnClicked(TableViewDemoCell* cell) = 0;
    virtual void ProtocolTableViewDemoCell_expandBtnClicked(TableViewDemoCell* cell) = 0;

protected:
    // Protected and not virtual: nobody can delete an object through this interface, which
    // expresses no ownership.
    ~ProtocolTableViewDemoCell() = default;
};

class TableViewDemoCell : public WTableViewCell {
public:
    static RefPtr<TableViewDemoCell> create() { return make<TableViewDemoCell>(); }
    bool init() override;

    // The pointer isn't owned, so the delegate has to outlive any taps on the cell.
    void setDelegate(ProtocolTableViewDemoCell* newDelegate) { delegate = newDelegate; }
    void updateCellWithData(TableViewDemoModel& newModel);
    void setIsHighLighted(bool on) { highlight->setVisible(on); }

private:
    ProtocolTableViewDemoCell* delegate = nullptr;
    // Points into the list of the data source, and changes each time the cell is given another
    // row.
    TableViewDemoModel* model = nullptr;
    RefPtr<ColorLayer> highlight, extra;
    RefPtr<ui::Text> label, sex;
};

class TableViewDemoDataSource;

class ProtocolTableViewDemoDataSource {
public:
    // The size of the row has changed.
    virtual void ProtocolTableViewDemoDataSource_refreshTableView(TableViewDemoDataSource* source,
                                                                  WTableViewCell* cell) = 0;
    // Only the content of the row has changed.
    virtual void ProtocolTableViewDemoDataSource_refreshCell(TableViewDemoDataSource* source, WTableViewCell* cell) = 0;

protected:
    ~ProtocolTableViewDemoDataSource() = default;
};

// The cell interface is inherited privately, so only this class itself can pass `this` as the
// delegate of a cell.
class TableViewDemoDataSource : public WTableViewDataSource, ProtocolTableViewDemoCell {
public:
    explicit TableViewDemoDataSource(ProtocolTableViewDemoDataSource& owner);

    Size tableCellSizeForIndex(WTableView* table, long idx) override;
    Size cellSizeForTable(WTableView* table) override;
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView* table, long idx) override;
    long numberOfCellsInTableView(WTableView*) override { return long(lists[shown].size()); }
    // Alternates between 0 and 1. It doesn't touch the table, so the caller has to reload it
    // afterwards.
    void switchDataSource() { shown = 1 - shown; }

private:
    void ProtocolTableViewDemoCell_addValueBtnClicked(TableViewDemoCell* cell) override;
    void ProtocolTableViewDemoCell_expandBtnClicked(TableViewDemoCell* cell) override;

    ProtocolTableViewDemoDataSource& owner;
    // Cells hold pointers to these elements, so the vectors mustn't be resized while cells are in
    // use.
    std::vector<TableViewDemoModel> lists[2];
    size_t shown = 0;
};

class TableViewDemoLayer : public CsbLayer_abstract, WTableViewDelegate, ProtocolTableViewDemoDataSource {
public:
    static RefPtr<TableViewDemoLayer> create() { return make<TableViewDemoLayer>(); }
    bool init() override;

private:
    void tableCellTouched(WTableView*, WTableViewCell*) override {}
    void tableCellHighlight(WTableView*, WTableViewCell* cell) override;
    void tableCellUnhighlight(WTableView*, WTableViewCell* cell) override;
    void ProtocolTableViewDemoDataSource_refreshTableView(TableViewDemoDataSource*, WTableViewCell*) override;
    void ProtocolTableViewDemoDataSource_refreshCell(TableViewDemoDataSource*, WTableViewCell* cell) override;

    // The layer isn't fully constructed at this point. The constructor of the data source only
    // stores the reference and fills its lists, without calling the layer.
    TableViewDemoDataSource source{*this};
    RefPtr<WTableView> table;
};
