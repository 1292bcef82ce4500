#include "ui/lists/TableViewExt.h"

#include <algorithm>

#include "core/SoundControl.h"
#include "engine/tree/Actions.h"

void TableViewExt::attachTo(ui::ListView* newList, Size itemSize, ITableView* newSource) {
    list = newList;
    source = newSource;
    itemCentre = {itemSize.width / 2, itemSize.height / 2};
    firstRow = 0, lastRow = -1;
    list->addEventListener(ifAlive(this, [this](Node&, int) { scrolling(); }));
}

void TableViewExt::initDefaultItems(int count) {
    unloadAll();
    jumped = false;
    list->removeAllItems();
    for (int row = 1; row <= count; ++row) {
        const RefPtr<ui::Layout> item = ui::Layout::create();
        item->setContentSize(source->sizeSource(row));
        list->append(item);
    }
    list->doLayout();
}

void TableViewExt::addTapEvent(ui::Widget* part, std::function<void()> tapped) {
    constexpr float dragged = 3;  // points; a shorter move still counts as a tap
    part->setTouchEnabled(true);
    part->setSwallowTouches(false);
    part->addTouchEventListener(ifAlive(this, [this, tapped = std::move(tapped)](Node&, TouchPhase phase) {
        const Vec2 place = list->getInnerContainerPosition();
        if (phase == TouchPhase::Began) pressedAt = place;
        if (phase != TouchPhase::Ended || (place - pressedAt).length() > dragged) return;
        SoundControl::sharedCenter()->myPlayEffect("button");
        tapped();
    }));
}

// ---- Loading and unloading content

void TableViewExt::load(int row) {
    const RefPtr<Node> content = source->loadSource(row);
    if (!content) return;
    content->setPosition(itemCentre);
    list->getItem(row - 1)->addChild(content);
}

void TableViewExt::unload(int row) {
    list->getItem(row - 1)->removeAllChildren();
    source->unloadSource(row);
}

void TableViewExt::unloadAll() {
    for (int row = firstRow; row <= lastRow; ++row) unload(row);
    firstRow = 0, lastRow = -1;
}

// Whether a row lies in the view or less than half a view away.
bool TableViewExt::checkInView(int row) const {
    const Node* item = list->getItem(row - 1);
    if (!item) return false;
    const Size view = list->getContentSize();
    const Rect window{list->getInnerContainerPosition() * -1 - Vec2{view.width / 2, view.height / 2}, view * 2};
    return window.intersects(item->getBoundingBox());
}

// Returns 0 when no row of the range is in view.
int TableViewExt::findRowInView(int from, int to) const {
    while (from <= to && !checkInView(from)) ++from;
    return from <= to ? from : 0;
}

// Loads all rows in view around this one, and unloads the others.
void TableViewExt::showAround(int row) {
    int first = row, last = row;
    while (checkInView(first - 1)) --first;
    while (checkInView(last + 1)) ++last;
    for (int r = first; r <= last; ++r) {
        if (r < firstRow || r > lastRow) load(r);
    }
    for (int r = firstRow; r <= lastRow; ++r) {
        if (r < first || r > last) unload(r);
    }
    firstRow = first, lastRow = last;
}

// ---- Movement

void TableViewExt::scrolling() {
    if (const auto callback = scrollCallback) callback();
    if (!jumped || !list) return;
    int row = findRowInView(firstRow, lastRow);
    if (row == 0) row = findRowInView(1, int(list->getItems().size()));  // scrolled beyond all loaded rows
    row == 0 ? unloadAll() : showAround(row);
}

void TableViewExt::jumpTo(int row) {
    if (!list) return;
    list->stopAllActions();  // cancels an earlier jump
    list->runAction(act::call(ifAlive(this, [this, row] { _jumpTo(row); })));
}

void TableViewExt::_jumpTo(int row) {
    if (list->getItems().empty()) return;
    list->doLayout();
    row = std::clamp(row, 1, int(list->getItems().size()));
    const Rect item = list->getItem(row - 1)->getBoundingBox();
    const Size view = list->getContentSize();
    const bool vertical = list->getDirection() == ui::ScrollView::Vertical;
    list->setInnerContainerPosition(vertical ? Vec2{0, std::min(view.height - item.top(), 0.0f)}
                                             : Vec2{std::min(view.width - item.right(), 0.0f), 0});
    jumped = true;
    showAround(row);
    if (const auto callback = afterJump) callback();
}

// ---- Changes of the data

void TableViewExt::insertRow(int row) {
    const RefPtr<ui::Layout> item = ui::Layout::create();
    item->setContentSize(source->sizeSource(row));
    list->insert(item, row - 1);
    if (lastRow < row) return;
    // The loaded rows behind the new one have moved on with their items, which leaves one row to load.
    load(std::max(firstRow, row));
    ++lastRow;
}

void TableViewExt::deleteRow(int row) {
    if (!list->getItem(row - 1)) return;
    list->removeItem(row - 1);
    if (lastRow < row) return;
    if (firstRow > row) {
        --firstRow;
    } else {
        source->unloadSource(row);
    }
    // The next row has moved up behind the loaded ones.
    if (list->getItem(lastRow - 1)) {
        load(lastRow);
    } else {
        --lastRow;
    }
}
