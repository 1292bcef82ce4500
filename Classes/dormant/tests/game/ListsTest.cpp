/*
 * Tests scroll views, a table and a layer for several touches in the scene that TouchInputTest
 * provides. The scroll tests compare container offsets, which run from 0 down to the size of the
 * view less that of the content. The layer tests send touches and keys and compare the events a
 * recorder has collected as one string.
 */
#include "dormant/widgets/MultiTouchLayer.h"
#include "dormant/widgets/NodeTools.h"
#include "dormant/widgets/WScrollView.h"
#include "tests/engine/TouchInputTest.h"
#include "ui/lists/WTableView.h"

TEST_F(TouchInputTest, ScrollViewWrapsAnExistingContainer) {
    const RefPtr<Node> content = Node::create();
    content->setContentSize({1000, 300});
    const RefPtr<WScrollView> view = WScrollView::create({400, 400}, content);
    scene().addChild(view);
    EXPECT_EQ(view->getContainer(), content);
    // Across, 400 - 1000 leaves -600 to scroll. The content is only 300 high in a view of 400, so
    // there is nothing to scroll vertically, and it's moved up by the spare 100.
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, 0}));
    EXPECT_EQ(content->convertToWorldSpace({}), (Vec2{0, 100}));  // aligned to the top

    content->setContentSize({1000, 900});
    // The limits follow the content's new size without a further call: 400 - 900 = -500.
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, -500}));
    // -900 is beyond the limit and becomes -600, while -200 is within its range and stays.
    view->setContentOffset({-900, -200});
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    // An animated change leaves the offset as it is until frames have run; 30 steps are enough to
    // finish it.
    view->setContentOffset({-100, 0}, true);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    steps(30);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-100, 0}));
}

TEST_F(TouchInputTest, ListFindsVisibleRows) {
    const RefPtr<WScrollView_raw> list = WScrollView_raw::create({100, 100});
    list->setContentSize({100, 500});
    const RefPtr<Node> row = Node::create();
    row->setContentSize({100, 50});
    row->setPosition({0, 120});
    list->addChild(row);
    // The row covers heights 120 to 170, above the visible 0 to 100. Moved down by 30 it covers 90
    // to 140, and the 10 that overlap are enough to count as visible.
    EXPECT_FALSE(isNodeVisible(*list, *row));
    list->setContentOffset({0, -30});
    EXPECT_TRUE(isNodeVisible(*list, *row));
}

TEST_F(TouchInputTest, TableKeepsItsFillOrder) {
    const RefPtr<WTableView> table = WTableView::create();
    table->setVerticalFillOrder(WTableView::TopDown);
    EXPECT_EQ(table->getVerticalFillOrder(), WTableView::TopDown);
}

namespace {

// Writes "+" and "-" with the touch's ID and "k" with the key, so one comparison checks both the
// events and their order.
class InputRecorder : public MultiTouchLayer {
public:
    std::string events;

private:
    void onTouchesBegan(const Touches& touches) override { events += "+" + std::to_string(touches[0]->getID()); }
    void onTouchesEnded(const Touches& touches) override { events += "-" + std::to_string(touches[0]->getID()); }
    void onKeyPressed(int key) override { events += "k" + std::to_string(key); }
};

}  // namespace

TEST_F(TouchInputTest, MultiTouchLayerReceivesEachTouch) {
    const RefPtr<InputRecorder> layer = make<InputRecorder>();
    scene().addChild(layer);
    layer->setTouchEnabled(true);
    layer->setTouchesEnabled(true);
    // The single-touch listener is the active one, and the recorder doesn't record its events.
    tap({10, 10});
    EXPECT_EQ(layer->events, "") << "a second listener isn't added while the first one is active";
    // Turning the first listener off clears the way for the second, which the same call then adds.
    layer->setTouchEnabled(false);
    layer->setTouchesEnabled(true);
    press({10, 10}, 1);
    press({90, 10}, 2);
    lift({10, 10}, 1);
    // The second finger is still down, so no "-2" follows.
    EXPECT_EQ(layer->events, "+1+2-1");
}

TEST_F(TouchInputTest, MultiTouchLayerStopsListeningToTheKeyboard) {
    const RefPtr<InputRecorder> layer = make<InputRecorder>();
    scene().addChild(layer);
    layer->addKeyboardEventListener();
    Input::In().key(KeyLeft, true);
    steps(1);
    layer->removeKeyboardEventListener();
    Input::In().key(KeyLeft, true);
    steps(1);
    // The same key was sent twice but is recorded once, from before the listener was removed.
    EXPECT_EQ(layer->events, "k" + std::to_string(KeyLeft));
}
