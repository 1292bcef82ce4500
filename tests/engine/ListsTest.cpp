/*
 * Drives list views with simulated touches and scroll calls, and checks where their items end up.
 * Most tests build a list of buttons through list(), move it, and let steps() run the glide or
 * spring that follows. They then read the inner container's position, the scrolled percentage, or
 * the log of touch events that the items have written.
 */
#include <algorithm>
#include <cmath>

#include "engine/draw/Canvas.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "tests/engine/TouchInputTest.h"

using ui::Button, ui::Layout, ui::ListView, ui::ScrollView;

class ListTest : public TouchInputTest {
protected:
    // Items are buttons that fill the list across.
    RefPtr<ListView> list(const Rect& area, ScrollView::Direction direction, const std::vector<float>& lengths) {
        const RefPtr<ListView> view = place<ListView>("list", area);
        // With empty listeners, the list itself adds nothing to the log, which then holds just the
        // events of its items.
        view->addTouchEventListener({});
        view->addClickEventListener({});
        view->setDirection(direction);
        for (float length : lengths) {
            const RefPtr<Button> item = Button::create();
            watch(*item, "item" + std::to_string(view->getItems().size()));
            const bool down = direction == ScrollView::Vertical;
            item->setContentSize(down ? Size{area.size.width, length} : Size{length, area.size.height});
            view->append(item);
        }
        return view;
    }
    // Height of the item's upper edge within the list's area. Since y grows upwards, 200 is the
    // top of a list 200 high.
    static float top(ListView& list, int item) {
        return list.getInnerContainerPosition().y + list.getItem(item)->getBoundingBox().top();
    }
};

TEST_F(ListTest, ScrollsToAnItemRightAfterItWasAppended) {
    const RefPtr<ListView> shop = list({{0, 0}, {1136, 440}}, ScrollView::Horizontal, {550, 433, 706, 650, 410, 410});
    shop->setItemsMargin(46);
    // An item is centred as far as the ends allow. Item 1 spans 596 to 1029, so its centre, 812.5,
    // less half the view, 568, gives 244.5. Of the scrollable 3389 - 1136 = 2253, that is 10.85
    // percent. Items 0 and 5 stop at the ends.
    const float percents[] = {0, 10.85f, 38.17f, 70.31f, 95.87f, 100};
    for (const float seconds : {0.0f, 0.3f}) {
        for (int i = 0; i < 6; ++i) {
            int events = 0;
            shop->addEventListener([&](Node&, int event) { events += event == ScrollView::Moved; });
            shop->scrollToItem(i, seconds);
            steps(int(seconds * second) + 1);
            EXPECT_NEAR(shop->getScrolledPercent(), percents[i], 0.005f) << i;
            // An animated scroll of 0.3 seconds gets 18 steps here and has to report movement
            // along the way, not just on arrival.
            EXPECT_GE(events, seconds > 0 && i > 0 ? 10 : 1);
            EXPECT_FALSE(shop->isScrolling());
        }
    }
}

TEST_F(ListTest, LaysOutItems) {
    // The cases run in order on one list, and each starts from what the previous one left.
    const struct {
        const char* what;
        std::function<void(ListView&)> change;
        const char* order;
        float tops[4];  // of the items, in the list's area
        float inner;
    } cases[] = {
        {"as appended", [](ListView&) {}, "item0 item1 item2", {200, 140, 80}, 200},
        {"with gaps", [](ListView& l) { l.setItemsMargin(10); }, "item0 item1 item2", {200, 130, 60}, 200},
        {"longer than the view",
         [](ListView& l) {
             l.getItem(1)->setContentSize({100, 200});
         },
         "item0 item1 item2",
         {200, 130, -80},
         340},
        {"scrolled to the end", [](ListView& l) { l.scrollToItem(2); }, "item0 item1 item2", {340, 270, 60}, 340},
        {"with a new one in front",
         [](ListView& l) { l.insert(l.getItem(2), 0); },
         "item2 item0 item1",
         {340, 270, 200},
         340},
        {"at the start again when all fits",
         [](ListView& l) { l.getItem(2)->removeFromParent(); },
         "item2 item0",
         {200, 130},
         200},
        {"empty", [](ListView& l) { l.removeAllItems(); }, "", {}, 200},
    };
    // Once item1 is 200 high, the content is 60 + 200 + 60 plus two gaps of 10, or 340, and
    // scrolling to the end shifts it up by 340 - 200 = 140. Inserting an item that the list
    // already has moves it. When the content becomes shorter than the view, the inner height stays
    // at 200 and the list returns to its start.
    const RefPtr<ListView> view = list({{0, 0}, {100, 200}}, ScrollView::Vertical, {60, 60, 60});
    for (const auto& [what, change, order, tops, inner] : cases) {
        change(*view);
        view->doLayout();
        std::string names;
        // Past the last item, getItem() returns null, which ends the loop.
        for (int i = 0; Node* item = view->getItem(i); ++i) {
            names += (i ? " " : "") + item->getName();
            EXPECT_FLOAT_EQ(top(*view, i), tops[i]) << what << " " << i;
            EXPECT_EQ(view->getIndex(item), i);
        }
        EXPECT_EQ(names, order) << what;
        EXPECT_EQ(view->getInnerContainerSize().height, inner) << what;
    }
    EXPECT_FALSE(view->getItem(-1));
}

TEST_F(ListTest, ScrollsWithTheFingerAndGlidesOn) {
    const RefPtr<ListView> view = list({{0, 0}, {100, 200}}, ScrollView::Vertical, std::vector<float>(100, 50));
    // 100 items of 50 are 5000 high, so the container starts at 200 - 5000 = -4800.
    const auto offset = [&] { return view->getInnerContainerPosition().y + 4800; };  // from the start

    // A small movement still taps the item. A larger one scrolls the list and cancels the item's touch.
    drag({50, 180}, {50, 186}, 2);
    EXPECT_EQ(takeEvents(), "item0 began, item0 moved, item0 moved, item0 ended, item0 clicked");
    EXPECT_EQ(offset(), 0);
    press({50, 80});
    for (int i = 1; i <= 10; ++i) {
        move({50, 80 + 10 * float(i)});
        // The first 7 of the finger's way serve to tell a drag from a tap and don't move the list.
        // The movement of 6 above was a tap, and the first 10 here scroll by 3.
        EXPECT_FLOAT_EQ(offset(), 10 * float(i) - 7);
    }
    EXPECT_EQ(takeEvents(), "item2 began, item2 moved, item2 cancelled");

    // After release, the list slows down evenly until it stops.
    lift({50, 180});
    // The finger moved by 10 at a time, so the first step of the glide must stay below 11. After
    // that, each step has to be shorter than the one before, give or take 0.001 for rounding.
    float last = offset(), speed = 11;
    while (view->isScrolling()) {
        steps(1);
        EXPECT_GE(offset(), last);
        EXPECT_LT(offset() - last, speed);
        speed = offset() - last + 0.001f;
        last = offset();
    }
    EXPECT_GT(last, 250);

    // If the finger rests before release, the list stays where it is.
    press({50, 80});
    move({50, 120});
    steps(10);
    lift({50, 120});
    steps(5);
    // The finger's 40 less the first 7 make 33, and the rest of ten steps leaves no speed to glide
    // on.
    EXPECT_NEAR(offset(), last + 33, 0.01f);
}

TEST_F(ListTest, TapOnAFastListOnlyStopsIt) {
    const RefPtr<ListView> view = list({{0, 0}, {100, 200}}, ScrollView::Vertical, std::vector<float>(100, 50));
    drag({50, 20}, {50, 180}, 4);
    steps(3);
    press({50, 100});
    // The press has already stopped the list, and lifting on the same spot must not click the item
    // beneath.
    const float stopped = view->getInnerContainerPosition().y;
    steps(5);
    lift({50, 100});
    EXPECT_EQ(view->getInnerContainerPosition().y, stopped);
    EXPECT_EQ(takeEvents().find("clicked"), std::string::npos);
}

TEST_F(ListTest, RestingFingerDoesntHoldTheList) {
    const RefPtr<ListView> view = list({{0, 0}, {100, 200}}, ScrollView::Vertical, std::vector<float>(100, 50));
    const auto offset = [&] { return view->getInnerContainerPosition().y; };
    const float last = offset();
    press({50, 20});
    // The second finger moves by 27, of which 20 scroll the list. It leads from then on, so the 40
    // that the first finger moves afterwards are ignored.
    press({50, 80}, 1), move({50, 107}, 1);
    EXPECT_FLOAT_EQ(offset(), last + 20);
    move({50, 60});
    EXPECT_FLOAT_EQ(offset(), last + 20);
    lift({50, 107}, 1), lift({50, 60});
}

TEST_F(ListTest, StopsOrBouncesAtTheEnds) {
    const RefPtr<ListView> view = list({{0, 0}, {300, 100}}, ScrollView::Horizontal, {200, 200, 200});
    for (const bool bounces : {true, false}) {
        view->setBounceEnabled(bounces);
        for (const auto& [pull, end] : {std::pair{-250.0f, 100.0f}, {250.0f, 0.0f}}) {
            // Starts between the ends. The listener then keeps the extreme value in the direction
            // of the pull.
            float furthest = 50;
            view->addEventListener([&, end = end](Node&, int) {
                const float percent = view->getScrolledPercent();
                furthest = end > 0 ? std::max(furthest, percent) : std::min(furthest, percent);
            });
            // The finger travels 1000 while the list can scroll by 600 - 300 = 300, so it is
            // pulled well past its end. One percent is 3 units here.
            drag({150, 50}, {150 + 4 * pull, 50}, 8);
            steps(2 * second);
            EXPECT_FALSE(view->isScrolling());
            EXPECT_EQ(view->getScrolledPercent(), end);
            EXPECT_EQ(std::abs(furthest - end) > 5, bounces) << furthest;
            EXPECT_LT(std::abs(furthest - end), 100) << "pulled out of the view";
        }
    }
}

TEST_F(ListTest, InterruptedDragsSpringBack) {
    const RefPtr<ListView> view = list({{0, 0}, {300, 100}}, ScrollView::Horizontal, {200, 200, 200});
    const std::pair<const char*, std::function<void()>> interruptions[] = {
        {"disabled", [&] { view->setTouchEnabled(false); }},
        {"removed", [&] { view->removeFromParent(), scene().addChild(view); }},
        {"removed without cleanup", [&] { view->removeFromParentAndCleanup(false), scene().addChild(view); }},
    };
    for (const auto& [name, interrupt] : interruptions) {
        SCOPED_TRACE(name);
        press({150, 50});
        move({250, 50});
        EXPECT_LT(view->getScrolledPercent(), 0);
        // Takes the list out of the drag before the finger lifts, so it has to come back from
        // beyond its start without a normal release. When it is removed, `view` keeps it alive
        // until it is added again.
        interrupt();
        lift({250, 50});
        steps(second);
        EXPECT_FALSE(view->isScrolling());
        EXPECT_EQ(view->getScrolledPercent(), 0);
        view->setTouchEnabled(true);
    }
}

TEST_F(ListTest, RotatedListClipsAndScrollsAlongItsOwnAxes) {
    const RefPtr<ListView> view = list({{500, 300}, {200, 40}}, ScrollView::Horizontal, std::vector<float>(20, 50));
    view->setRotation(-30);  // rises to the right
    // Takes points along the list's own axes, so that the numbers below are the same as for a list
    // that isn't rotated.
    const auto at = [&](float x, float y) { return view->convertToWorldSpace({x, y}); };
    tap(at(120, 20));
    EXPECT_EQ(takeEvents(), "item2 began, item2 ended, item2 clicked");
    // The point at 210 would hit item4, which spans 200 to 250, but the list ends at 200 and clips
    // it.
    tap(at(-10, 20)), tap(at(210, 20)), tap(at(100, 50));
    EXPECT_EQ(takeEvents(), "");

    press(at(150, 20));
    move(at(100, 20));
    EXPECT_NEAR(view->getInnerContainerPosition().x, -43, 0.01f);
    lift(at(100, 20));
}

TEST_F(ListTest, DrawsOnlyItemsInOrNearTheView) {
    class Row : public Node {
    public:
        static RefPtr<Row> create(int* drawn) {
            const RefPtr<Row> row = make<Row>();
            row->drawn = drawn;
            row->setContentSize({100, 50});
            return row;
        }
        void draw(Canvas&, const Transform&, float) override { ++*drawn; }

    private:
        int* drawn = nullptr;
    };
    const RefPtr<ListView> view = place<ListView>("list", {{0, 0}, {100, 500}});
    int drawn = 0;
    for (int i = 0; i < 5000; ++i) view->append(Row::create(&drawn));
    Canvas canvas;
    canvas.begin({1136, 640});
    for (int item : {0, 2500, 4999}) {
        drawn = 0;
        view->scrollToItem(item);
        scene().visit(canvas, {}, 1);
        // Ten rows of 50 fill the view of 500, and up to six more may be drawn around them.
        EXPECT_GE(drawn, 10);
        EXPECT_LE(drawn, 16);
    }
}
