// The game's own list widgets: tables with reused cells, and lists that load rows near the view.

#include <algorithm>

#include "engine/ui/Button.h"
#include "tests/engine/TouchInputTest.h"
#include "ui/lists/TableViewExt.h"
#include "ui/lists/WTableView.h"

namespace {

constexpr float rowSize = 50;  // in points

// The fixture is data source and delegate of the tables it opens. Tests set the row count, and
// cell events go to the log as the row number and a word.
class Table : public TouchInputTest, public WTableViewDataSource, public WTableViewDelegate {
protected:
    // Opens a table of 400 x 400 points in the lower left corner of the stage.
    RefPtr<WTableView> open(WScrollView_raw::Direction direction, WTableView::VerticalFillOrder order) {
        const RefPtr<WTableView> table = WTableView::create(this, {400, 400});
        table->setDirection(direction);
        table->setVerticalFillOrder(order);
        table->tableDelegate = this;
        // Loads the cells only after the direction, the order and the delegate are set.
        table->reloadData();
        scene().addChild(table);
        return table;
    }

    // The rows with cells, from the left or the top. Checks their positions.
    static std::vector<long> visibleRows(const WTableView& table) {
        std::vector<std::pair<float, long>> places;
        // Treats each child of the container as a cell, so nothing else may be added there.
        for (const RefPtr<Node>& child : table.getContainer()->getChildren()) {
            const Vec2 at = child->convertToWorldSpace({});
            const bool across = table.getDirection() == WScrollView_raw::Horizontal;
            // Vertical positions are turned into distances from the top: a cell whose lower edge
            // is at 350 gives 0. World coordinates serve because the table sits in the corner of
            // the stage.
            places.emplace_back(across ? at.x : 400 - rowSize - at.y, static_cast<WTableViewCell&>(*child).getIdx());
        }
        std::sort(places.begin(), places.end());
        std::vector<long> rows;
        for (size_t i = 0; i < places.size(); ++i) {
            // Cells must follow each other without gaps or overlaps.
            EXPECT_NEAR(places[i].first - places[0].first, float(i) * rowSize, 0.01f);
            rows.push_back(places[i].second);
            EXPECT_EQ(table.cellAtIndex(rows.back())->getIdx(), rows.back());
        }
        return rows;
    }

    // Points from the start of the list.
    static float scrolled(const WTableView& table) { return table.getContentOffset().y - table.minContainerOffset().y; }
    static void expectNoScrolling(const WTableView& table) {
        // An exact comparison after a second of steps, so even a slow glide is noticed.
        const float before = scrolled(table);
        steps(second);
        EXPECT_EQ(scrolled(table), before);
    }

    Size cellSizeForTable(WTableView*) override { return {rowSize, rowSize}; }
    long numberOfCellsInTableView(WTableView*) override { return rows; }
    RefPtr<WTableViewCell> tableCellAtIndex(WTableView* table, long) override {
        const RefPtr<WTableViewCell> old = table->dequeueCell();
        // Counts only the cells that couldn't be reused, which is what the reuse test limits.
        createdCells += !old;
        return old ? old : make<WTableViewCell>();
    }
    void tableCellTouched(WTableView*, WTableViewCell* cell) override { noteEvent(cell, "touched"); }
    void tableCellHighlight(WTableView*, WTableViewCell* cell) override { noteEvent(cell, "lit"); }
    void tableCellUnhighlight(WTableView*, WTableViewCell* cell) override { noteEvent(cell, "unlit"); }
    void noteEvent(WTableViewCell* cell, const char* what) { logEvent(std::to_string(cell->getIdx()), what); }

    long rows = 10000;
    int createdCells = 0;
};

}  // namespace

TEST_F(Table, ReusesAFewCellsFor10000Rows) {
    using enum WScrollView_raw::Direction;
    using enum WTableView::VerticalFillOrder;
    const struct {
        WScrollView_raw::Direction direction;
        WTableView::VerticalFillOrder order;
        Vec2 finger;       // dragging this way scrolls forward
        bool isLastFirst;  // from the left or the top
    } cases[] = {{Vertical, TopDown, {0, 20}, false},
                 {Vertical, BottomUp, {0, 20}, true},
                 {Horizontal, BottomUp, {-20, 0}, false}};
    for (const auto& [direction, order, finger, isLastFirst] : cases) {
        createdCells = 0;
        const RefPtr<WTableView> table = open(direction, order);
        // With BottomUp, row 0 is at the bottom, so the topmost cell on opening is the last row.
        EXPECT_EQ(visibleRows(*table).front(), isLastFirst ? 9999 : 0);
        const Vec2 from{200, 200};
        for (int flick = 0; flick < 5; ++flick) {
            drag(from, from + finger * 8, 8);
            for (int step = 0; step < second; ++step) {
                steps(1);
                const std::vector<long> now = visibleRows(*table);
                // Eight rows of 50 fill the 400 points, and a ninth appears when the edges cut
                // through rows.
                ASSERT_GE(now.size(), 8);
                ASSERT_LE(now.size(), 10);
                // Row numbers must be consecutive, rising or falling with the fill order.
                ASSERT_EQ(std::abs(now.back() - now.front()), now.size() - 1);
            }
        }
        // Makes sure that the table really travelled; otherwise the limit on cells would prove
        // little.
        EXPECT_GT(std::abs(visibleRows(*table).front() - (isLastFirst ? 9999 : 0)), 40);
        EXPECT_LE(createdCells, 10);
        table->removeFromParent();
    }
}

// Movement below the threshold is ignored; all beyond it scrolls, also many small moves within one step.
TEST_F(Table, ScrollsWithInertia) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    press({200, 100});
    move({200, 106});
    move({200, 110});
    // The finger has moved 10 points so far, and these are never made up: later distances count
    // from 110.
    EXPECT_EQ(scrolled(*table), 0);
    for (int i = 1; i <= 5; ++i) {
        for (int part = 1; part < 10; ++part) {
            // Sent straight to the input, nine moves in a row, so the table must not lose any of
            // them before the next step.
            Input::In().touch(mouse, TouchPhase::Moved, {200, 90 + 20 * float(i) + 2 * float(part)});
        }
        move({200, 110 + 20 * float(i)});
        EXPECT_FLOAT_EQ(scrolled(*table), 20 * float(i));
    }
    lift({200, 210});
    // The last step moved 20 points, and each step of the glide keeps 97.5% of the one before. An
    // endless glide would add 20 / 0.025 = 800 points; the real one ends earlier, but must bring
    // the total above 700.
    float last = 100, speed = 20;
    for (; scrolled(*table) != last; steps(1)) {
        EXPECT_NEAR(scrolled(*table) - last, speed, 0.1f);
        last = scrolled(*table);
        speed *= 0.975f;
    }
    EXPECT_GT(last, 700);
}

TEST_F(Table, StopsUnderARestingFinger) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    press({200, 100});
    move({200, 110}), move({200, 150});
    // The finger rests before it is lifted, so the speed of the last move must be forgotten.
    steps(5);
    lift({200, 150});
    expectNoScrolling(*table);

    // A tap stops a gliding table, and presses no cell.
    drag({200, 100}, {200, 300}, 5);
    // Discards the events of the drag, so that the check below sees only those of the tap.
    takeEvents();
    tap({200, 200});
    expectNoScrolling(*table);
    EXPECT_EQ(takeEvents(), "");
}

// A second finger that rests on the table doesn't hold it, and takes over when the first one is lifted.
TEST_F(Table, FollowsTheMovingFinger) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    press({300, 200});
    press({100, 100}, 1), move({100, 110}, 1), move({100, 150}, 1);
    // The second finger moved 50 points, of which the first 10 only started the drag.
    EXPECT_EQ(scrolled(*table), 40);
    lift({100, 150}, 1);
    move({300, 230});
    // The first finger adds its full 30 points at once, without a new threshold.
    EXPECT_EQ(scrolled(*table), 70);
    steps(5);
    lift({300, 230});
}

TEST_F(Table, SpringsBackWhenPulledBeyondItsStart) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    for (const bool bounces : {true, false}) {
        table->bounceable = bounces;
        // Begins 100 points into the list, so the pull of 280 points goes far past the start.
        table->setContentOffset({0, table->minContainerOffset().y + 100});
        press({200, 300});
        float furthest = 0;
        for (int i = 1; i <= 14; ++i) {
            move({200, 300 - 20 * float(i)});
            furthest = std::min(furthest, scrolled(*table));
        }
        lift({200, 20});
        // Keeps watching after the release, since the table may still move further before it
        // returns.
        for (int i = 0; i < second; ++i, steps(1)) furthest = std::min(furthest, scrolled(*table));
        EXPECT_EQ(scrolled(*table), 0);
        // Negative values lie before the start. A bouncing table must go more than 40 points
        // beyond it, and one that doesn't bounce must not.
        EXPECT_EQ(furthest < -40, bounces) << furthest;
        // Following the finger fully would lead far beyond this, so the pull must meet resistance.
        EXPECT_GT(furthest, -100);
    }
}

TEST_F(Table, CanBeDraggedAfterAnInterruptedDrag) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    // Three ways to lose a touch halfway: the table is hidden for a step, leaves the scene and
    // returns, or all touches are cancelled.
    const std::function<void()> interruptions[] = {
        [&] { table->setVisible(false), steps(1), table->setVisible(true); },
        [&] { table->removeFromParent(), scene().addChild(table); },
        [&] { Input::In().cancelAll(); },
    };
    for (const auto& interrupt : interruptions) {
        press({200, 300});
        move({200, 200}), move({200, 150});
        // Confirms that the table is beyond its start when the interruption comes; it has to
        // spring back although the drag never ends normally.
        EXPECT_LT(scrolled(*table), 0);
        interrupt();
        lift({200, 150});
        steps(second);
        EXPECT_EQ(scrolled(*table), 0);
        press({200, 100});
        move({200, 200}), move({200, 250});
        // The first move only starts the drag, and the second scrolls by its 50 points. A drag
        // left over from before would give another distance.
        EXPECT_EQ(scrolled(*table), 50);
        steps(5);
        lift({200, 250});
        // The next round needs a table at its start: from 50, a pull of 50 points wouldn't go
        // beyond it.
        table->reloadData();
    }
}

TEST_F(Table, ReportsTheTappedRow) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    const struct {
        const char* what;
        std::function<void()> act;
        const char* events;
    } cases[] = {
        {"tap",
         [] {
             // Row 0 covers the heights 350 to 400, so 340 lies in row 1.
             tap({200, 340});
         },
         "1 lit, 1 unlit, 1 touched"},
        {"outside",
         [] {
             tap({500, 340});
         },
         ""},
        {"drag",
         [] {
             // The highlight must be taken back when the touch turns into scrolling, and no touch
             // of the row may follow.
             drag({200, 340}, {200, 370}, 2);
         },
         "1 lit, 1 unlit"},
        {"second finger",
         [] {
             // The second finger lands in row 3. Neither row may count as touched, although both
             // fingers are lifted where they went down.
             press({200, 340}), press({200, 240}, 1), lift({200, 340}), lift({200, 240}, 1);
         },
         "1 lit, 1 unlit"},
        {"reloaded under the finger",
         [&] {
             // The cell under the finger is replaced during the touch. Its highlight must still
             // end, exactly once, without a touch of the row.
             press({200, 340}), table->reloadData(), lift({200, 340});
         },
         "1 lit, 1 unlit"},
    };
    for (const auto& [what, act, events] : cases) {
        table->reloadData();
        act();
        EXPECT_EQ(takeEvents(), events) << what;
        // Lets a glide from the drag end before the next case.
        steps(2 * second);
    }
}

TEST_F(Table, ScrollingCancelsTheTouchOfAButton) {
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    // The button fills the first 50 points of row 0, so one touch reaches both the button and the
    // cell.
    const RefPtr<ui::Button> button = place<ui::Button>("button", {{0, 0}, {50, 50}}, table->cellAtIndex(0));
    tap({25, 375});
    EXPECT_EQ(takeEvents(), "button began, 0 lit, button ended, button clicked, 0 unlit, 0 touched");
    drag({25, 375}, {25, 300}, 1);
    // Once the table scrolls, the button gets a cancellation instead of an end, and therefore no
    // click.
    EXPECT_EQ(takeEvents(), "button began, 0 lit, button moved, button cancelled, 0 unlit");
}

TEST_F(Table, FollowsInsertionsAndDeletions) {
    using Rows = std::vector<long>;
    rows = 0;
    const RefPtr<WTableView> table = open(WScrollView_raw::Vertical, WTableView::TopDown);
    EXPECT_EQ(visibleRows(*table), Rows());
    // The count changes before the table is told, as the table asks its data source for it.
    rows = 1;
    table->insertCellAtIndex(0);
    EXPECT_EQ(visibleRows(*table), Rows({0}));
    EXPECT_EQ(table->cellAtIndex(0)->convertToWorldSpace({}).y, 350) << "a short list must be aligned to the top";

    // Cells keep their rows when others are inserted or removed.
    rows = 6;
    table->reloadData();
    const RefPtr<WTableViewCell> third = table->cellAtIndex(2);
    rows = 7;
    table->insertCellAtIndex(1);
    EXPECT_EQ(visibleRows(*table), Rows({0, 1, 2, 3, 4, 5, 6}));
    // The row inserted at 1 pushes the old row 2 to 3, and its cell must move along rather than be
    // loaded again.
    EXPECT_EQ(table->cellAtIndex(3), third);
    rows = 6;
    table->removeCellAtIndex(0);
    EXPECT_EQ(visibleRows(*table), Rows({0, 1, 2, 3, 4, 5}));
    EXPECT_EQ(table->cellAtIndex(2), third);
    rows = 5;
    table->removeCellAtIndex(5);
    EXPECT_EQ(visibleRows(*table), Rows({0, 1, 2, 3, 4}));

    // Also when the removed row is above the view.
    rows = 100;
    table->reloadData();
    // 100 rows are 5000 points high. The view then shows the heights from 1000 to 1400, which are
    // rows 72 to 79 from the top.
    table->setContentOffset({0, -1000});
    const Rows before = visibleRows(*table);
    const RefPtr<WTableViewCell> first = table->cellAtIndex(before[0]);
    rows = 99;
    table->removeCellAtIndex(3);
    // Row 3 is far above the view, so the visible cells stay and only their numbers drop by one.
    EXPECT_EQ(table->cellAtIndex(before[0] - 1), first);
    // Indices before the first row, just past the last and far beyond must be ignored.
    for (long idx : {-1L, 99L, 1000L}) table->updateCellAtIndex(idx), table->insertCellAtIndex(idx);
    EXPECT_EQ(visibleRows(*table).size(), before.size());
}

namespace {

// The fixture supplies the rows of a list 200 points long, which shows four at a time, and keeps a
// balance of loads and unloads.
class LongList : public TouchInputTest, public ITableView {
protected:
    void open(ui::ScrollView::Direction direction, int count) {
        list = ui::ListView::create();
        list->setContentSize({200, 200});
        list->setDirection(direction);
        scene().addChild(list);
        table = TableViewExt::create();
        table->attachTo(list, {rowSize, rowSize}, this);
        table->initDefaultItems(count);
    }
    void jump(int to) {
        table->jumpTo(to);
        steps(1);
    }
    // The rows with content: those in the view, and those up to half a view beyond.
    std::string shown() const {
        // With nothing loaded these values give "0--1", which the tests below expect for an empty
        // result. Otherwise the rows count from 1.
        int first = 0, last = -1;
        for (int i = 0; const Node* item = list->getItem(i); ++i) {
            if (item->getChildren().empty()) continue;
            EXPECT_EQ(item->getChildren().size(), 1);
            // Loaded rows must form one unbroken block.
            EXPECT_TRUE(last == -1 || last == i) << "unloaded rows before " << i + 1;
            if (first == 0) first = i + 1;
            last = i + 1;
        }
        // The balance must match the rows found, which reveals a row loaded twice or never
        // unloaded.
        EXPECT_EQ(loaded, last == -1 ? 0 : last - first + 1);
        return std::to_string(first) + "-" + std::to_string(last);
    }

    Size sizeSource(int) override { return {rowSize, rowSize}; }
    RefPtr<Node> loadSource(int) override {
        ++loaded;
        return Node::create();
    }
    void unloadSource(int) override { --loaded; }

    RefPtr<ui::ListView> list;
    RefPtr<TableViewExt> table;
    int loaded = 0;
};

}  // namespace

TEST_F(LongList, LoadsRowsNearTheView) {
    for (const auto direction : {ui::ScrollView::Vertical, ui::ScrollView::Horizontal}) {
        const bool down = direction == ui::ScrollView::Vertical;
        open(direction, 36);
        int jumps = 0, scrolls = 0;
        table->afterJump = [&] { ++jumps; };
        table->addScrollEvent([&] { ++scrolls; });
        list->scrollToItem(10);
        EXPECT_EQ(shown(), "0--1") << "no rows may load before the first jump";

        jump(1);
        // Rows 1 to 4 are in the view, and half a view adds 100 points, or rows 5 and 6. Row 7
        // just touches that limit and is loaded as well.
        EXPECT_EQ(shown(), "1-7");
        // A jump aligns the item's top with the view's top, or its right edge with the view's right edge.
        jump(20);
        // Downwards the view holds rows 20 to 23; sideways row 20 is the last of 17 to 20. Both
        // gain three rows on each side.
        EXPECT_EQ(shown(), down ? "17-26" : "14-23");
        // Row 20 ends 1000 points from the left, less 200 for the view gives 800. Its top is 850
        // above the bottom of the 1800 points, less 200 gives 650.
        EXPECT_EQ(list->getInnerContainerPosition(), (down ? Vec2{0, -650} : Vec2{-800, 0}));
        jump(99);
        // A target beyond the end stops at the last view, rows 33 to 36.
        EXPECT_EQ(shown(), "30-36");

        // Item by item, and then so far that all rows in the view have to load.
        for (int item = 30; item >= 10; --item) list->scrollToItem(item), shown();
        EXPECT_EQ(shown(), "7-15");
        list->scrollToItem(30);
        EXPECT_EQ(shown(), "27-35");
        EXPECT_EQ(jumps, 3);
        // One scroll before the first jump, 21 item by item and one back to 30. Jumps don't count
        // as scrolls.
        EXPECT_EQ(scrolls, 23);

        table->initDefaultItems(0);
        jump(1);
        // Jumping in an empty list must do nothing.
        EXPECT_EQ(shown(), "0--1");
        list->removeFromParent();
    }
}

TEST_F(LongList, FollowsInsertionsAndDeletions) {
    open(ui::ScrollView::Vertical, 20);
    jump(10);
    EXPECT_EQ(shown(), "7-16");
    const struct {
        void (TableViewExt::*change)(int);
        int at;
        // Each case continues from the one before. Changes inside or above the loaded block shift
        // its rows and load what is needed at its end, while those at row 20 lie below it and
        // leave it as it is.
        const char* shown;
    } cases[] = {{&TableViewExt::insertRow, 10, "7-17"}, {&TableViewExt::insertRow, 3, "7-18"},
                 {&TableViewExt::insertRow, 20, "7-18"}, {&TableViewExt::deleteRow, 12, "7-18"},
                 {&TableViewExt::deleteRow, 1, "6-18"},  {&TableViewExt::deleteRow, 20, "6-18"}};
    for (const auto& [change, at, expected] : cases) {
        (table->*change)(at);
        EXPECT_EQ(shown(), expected) << at;
    }
}
