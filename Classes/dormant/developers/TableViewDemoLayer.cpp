/*
 * Builds a horizontal table whose cells are reused for different rows. The data source owns the
 * rows and fills a cell with one of them, and the cell keeps a pointer to that row. A tap changes
 * the row through this pointer first; then the report goes from the cell to the data source and on
 * to the layer, which refreshes one cell or the whole table.
 */
#include "dormant/developers/TableViewDemoLayer.h"

#include <cstdlib>

#include "engine/ui/Text.h"
#include "ui/base/BaseNode.h"

namespace {

constexpr Size rowSize = {150, 280}, expandedSize = {250, 280}, tableSize = {1000, 280};

RefPtr<ui::Text> addText(Node* parent, Vec2 at) {
    const RefPtr<ui::Text> text = ui::Text::create("XXX", "", 12);
    text->setPosition(at);
    parent->addChild(text);
    return text;
}

// The title also serves as the node's name.
void addButton(Node* parent, const std::string& title, Vec2 at, std::function<void()> onClick) {
    const RefPtr<ui::Text> button = ui::Text::create(title, "", 20);
    button->setName(title);
    button->setPosition(at);
    button->setTouchEnabled(true);
    BaseNode::onTap(*button, std::move(onClick));
    parent->addChild(button);
}

}  // namespace

// ---- A row

bool TableViewDemoCell::init() {
    highlight = ColorLayer::create({0, 0, 255, 100}, expandedSize);
    // The front part spans 6 to 144 of the 150 wide row. The extra part spans 156 to 244, which
    // lies inside a row only when it is expanded to 250.
    const RefPtr<ColorLayer> front = ColorLayer::create({0, 255, 0, 100}, {138, 280});
    front->setPosition({6, 0});
    extra = ColorLayer::create({255, 0, 0, 100}, {88, 280});
    extra->setPosition({156, 0});
    for (const auto& part : {highlight, front, extra}) addChild(part);
    highlight->setVisible(false);

    // The model is looked up at the time of the tap, so a reused cell changes the row it shows
    // now. Both the model and the delegate have to be set before a tap can arrive.
    addButton(front, "AddValueBtn", {69, 140}, [this] {
        ++model->value;
        delegate->ProtocolTableViewDemoCell_addValueBtnClicked(this);
    });
    addButton(front, "ExpandBtn", {69, 50}, [this] {
        model->isExpanded = !model->isExpanded;
        delegate->ProtocolTableViewDemoCell_expandBtnClicked(this);
    });
    label = addText(front, {69, 240});
    sex = addText(extra, {44, 140});
    return true;
}

// Keeps a pointer to the row, not a copy, so the row must stay where it is while the cell can be
// tapped. The index has to be set before this call, as it is part of the label.
void TableViewDemoCell::updateCellWithData(TableViewDemoModel& newModel) {
    model = &newModel;
    label->setString(model->name + "_value=" + std::to_string(model->value) + "_cellId=" + std::to_string(getIdx()));
    extra->setVisible(model->isExpanded);
    sex->setString(model->isMale ? "Male" : "Female");
}

// ---- The rows' data

TableViewDemoDataSource::TableViewDemoDataSource(ProtocolTableViewDemoDataSource& owner) : owner(owner) {
    // The lists are filled only here. Adding rows later could move the elements and leave the
    // cells with dangling pointers.
    for (int i = 0; i < 5; ++i) lists[0].push_back({"A", std::rand() % 2 == 0, i});
    for (int i = 0; i < 25; ++i) lists[1].push_back({"B", std::rand() % 2 == 0, i});
}

Size TableViewDemoDataSource::cellSizeForTable(WTableView*) { return rowSize; }

// The width depends on the row's state, so the table has to ask again after a row is expanded or
// collapsed.
Size TableViewDemoDataSource::tableCellSizeForIndex(WTableView*, long idx) {
    return lists[shown][size_t(idx)].isExpanded ? expandedSize : rowSize;
}

RefPtr<WTableViewCell> TableViewDemoDataSource::tableCellAtIndex(WTableView* table, long idx) {
    const RefPtr<WTableViewCell> free = table->dequeueCell();
    // The result is null both when the table has no free cell and when the cell has another type;
    // a new one is created in either case.
    RefPtr<TableViewDemoCell> cell = dynamic_cast<TableViewDemoCell*>(free.get());
    if (!cell) {
        cell = TableViewDemoCell::create();
        // Reused cells still have their delegate, so only new ones need it.
        cell->setDelegate(this);
    }
    cell->setIdx(idx);
    cell->updateCellWithData(lists[shown][size_t(idx)]);
    return cell;
}

void TableViewDemoDataSource::ProtocolTableViewDemoCell_addValueBtnClicked(TableViewDemoCell* cell) {
    owner.ProtocolTableViewDemoDataSource_refreshCell(this, cell);
}

void TableViewDemoDataSource::ProtocolTableViewDemoCell_expandBtnClicked(TableViewDemoCell* cell) {
    owner.ProtocolTableViewDemoDataSource_refreshTableView(this, cell);
}

// ---- The table

bool TableViewDemoLayer::init() {
    if (!CsbLayer_abstract::init()) return false;
    const Vec2 middle = {getContentSize().width / 2, getContentSize().height / 2};
    const Vec2 corner = middle - Vec2{tableSize.width / 2, 0};
    const RefPtr<ColorLayer> background = ColorLayer::create({255, 255, 255, 100}, tableSize);
    background->setPosition(corner);
    addChild(background);
    table = WTableView::create(&source, tableSize);
    table->setPosition(corner);
    table->setDirection(WScrollView_raw::Horizontal);
    table->tableDelegate = this;
    // The first load comes after the direction and the delegate are set.
    table->reloadData();
    addChild(table);
    addButton(this, "SwitchDataSource", middle + Vec2{0, tableSize.height + 20}, [this] {
        source.switchDataSource();
        // The other list has a different number of rows, 5 or 25, so the cells can't just be
        // refilled.
        table->reloadData();
    });
    return true;
}

void TableViewDemoLayer::ProtocolTableViewDemoDataSource_refreshTableView(TableViewDemoDataSource*, WTableViewCell*) {
    // The offset is saved and set again around the reload, so that the table stays where the
    // player scrolled it when a row changes its width.
    const Vec2 offset = table->getContentOffset();
    table->reloadData();
    table->setContentOffset(offset);
}

// The width is unchanged, so updating the one cell is enough and the offset needs no care.
void TableViewDemoLayer::ProtocolTableViewDemoDataSource_refreshCell(TableViewDemoDataSource*, WTableViewCell* cell) {
    table->updateCellAtIndex(cell->getIdx());
}

void TableViewDemoLayer::tableCellHighlight(WTableView*, WTableViewCell* cell) {
    // The cast to a reference throws if the cell has another type; tableCellAtIndex hands out only
    // TableViewDemoCell objects.
    dynamic_cast<TableViewDemoCell&>(*cell).setIsHighLighted(true);
}

void TableViewDemoLayer::tableCellUnhighlight(WTableView*, WTableViewCell* cell) {
    dynamic_cast<TableViewDemoCell&>(*cell).setIsHighLighted(false);
}
