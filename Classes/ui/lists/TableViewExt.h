#pragma once

#include <functional>

#include "engine/ui/ListView.h"

// Knows the rows of a long list, which are numbered from 1 here.
class ITableView {
public:
    virtual Size sizeSource(int row) = 0;
    // What the row shows, whenever it comes near the view.
    virtual RefPtr<Node> loadSource(int row) = 0;
    // It has gone.
    virtual void unloadSource(int row) = 0;

protected:
    ~ITableView() = default;
};

// Makes a list view out of a scene file a long one: every row has an item, but only the rows in sight, and half a view
// further, have content.
class TableViewExt : public Ref {
public:
    static RefPtr<TableViewExt> create() { return make<TableViewExt>(); }

    // After each jump.
    std::function<void()> afterJump;

    // Content stands in the middle of an item of this size.
    void attachTo(ui::ListView* newList, Size itemSize, ITableView* newSource);
    // Called whenever the list moves.
    void addScrollEvent(std::function<void()> callback) { scrollCallback = std::move(callback); }
    // Makes a part of a row a button by which the list can be dragged as well: only who leaves it in place has tapped.
    void addTapEvent(ui::Widget* part, std::function<void()> tapped);

    // All rows anew, and empty until a jump.
    void initDefaultItems(int count);
    // Brings the row to the start of the view, in the next step.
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
    int firstRow = 0, lastRow = -1;  // with content
    bool jumped = false;
    Vec2 pressedAt;  // where the content was when a finger came down
    std::function<void()> scrollCallback;
};
