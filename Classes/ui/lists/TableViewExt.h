#pragma once

#include <functional>

#include "engine/ui/ListView.h"

// Data source of a `TableViewExt`. Rows are numbered from 1.
class ITableView {
public:
    virtual Size sizeSource(int row) = 0;
    // Creates a row's content when the row comes near the view.
    virtual RefPtr<Node> loadSource(int row) = 0;
    // Called when that content has been removed.
    virtual void unloadSource(int row) = 0;

protected:
    ~ITableView() = default;
};

// Virtualises a list view from a scene file: every row has an item, but only rows in view, and half a view further,
// have content.
class TableViewExt : public Ref {
public:
    static RefPtr<TableViewExt> create() { return make<TableViewExt>(); }

    // Called when the list has jumped to a row.
    std::function<void()> afterJump;

    // Content is centred in an item of this size.
    void attachTo(ui::ListView* newList, Size itemSize, ITableView* newSource);
    // Called whenever the list moves.
    void addScrollEvent(std::function<void()> callback) { scrollCallback = std::move(callback); }
    // Makes a part of a row a button. The list can still be dragged by it: a touch that moves the list isn't a tap.
    void addTapEvent(ui::Widget* part, std::function<void()> tapped);

    // Recreates all rows, empty until jumpTo().
    void initDefaultItems(int count);
    // Scrolls the row to the top of the view, or to the right end of a horizontal one, in the next action phase.
    void jumpTo(int row);
    void insertRow(int row);
    void deleteRow(int row);

private:
    void _jumpTo(int row);
    void scrolling();
    bool checkInView(int row) const;
    int findRowInView(int from, int to) const;
    void showAround(int row);
    void load(int row);
    void unload(int row);
    void unloadAll();

    WeakPtr<ui::ListView> list;
    ITableView* source = nullptr;
    Vec2 itemCentre;
    int firstRow = 0, lastRow = -1;  // rows that have content
    bool jumped = false;
    Vec2 pressedAt;  // scroll position when the touch began
    std::function<void()> scrollCallback;
};
