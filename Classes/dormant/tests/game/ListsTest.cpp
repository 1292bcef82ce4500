#include "dormant/widgets/ManyFingersLayer.h"
#include "dormant/widgets/NodeTools.h"
#include "dormant/widgets/WScrollView.h"
#include "tests/engine/Fingers.h"
#include "ui/lists/WTableView.h"

TEST_F(Fingers, ScrollsWhatExistsAlready) {
    const RefPtr<Node> map = Node::create();
    map->setContentSize({1000, 300});
    const RefPtr<WScrollView> view = WScrollView::create({400, 400}, map);
    scene().addChild(view);
    EXPECT_EQ(view->getContainer(), map);
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, 0}));
    EXPECT_EQ(map->convertToWorldSpace({}), (Vec2{0, 100}));  // aligned to the top

    map->setContentSize({1000, 900});
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, -500}));
    view->setContentOffset({-900, -200});
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    view->setContentOffset({-100, 0}, true);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    steps(30);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-100, 0}));
}

TEST_F(Fingers, ListsKnowWhatIsInSight) {
    const RefPtr<WScrollView_raw> list = WScrollView_raw::create({100, 100});
    list->setContentSize({100, 500});
    const RefPtr<Node> row = Node::create();
    row->setContentSize({100, 50});
    row->setPosition({0, 120});
    list->addChild(row);
    EXPECT_FALSE(isNodeVisible(*list, *row));
    list->setContentOffset({0, -30});
    EXPECT_TRUE(isNodeVisible(*list, *row));

    const RefPtr<WTableView> table = WTableView::create();
    table->setVerticalFillOrder(WTableView::TopDown);
    EXPECT_EQ(table->getVerticalFillOrder(), WTableView::TopDown);
}

namespace {

class Palm : public ManyFingersLayer {
public:
    std::string felt;

private:
    void onTouchesBegan(const Touches& touches) override { felt += "+" + std::to_string(touches[0]->getID()); }
    void onTouchesEnded(const Touches& touches) override { felt += "-" + std::to_string(touches[0]->getID()); }
    void onKeyPressed(int key) override { felt += "k" + std::to_string(key); }
};

}  // namespace

TEST_F(Fingers, AreAllFeltTogether) {
    const RefPtr<Palm> palm = make<Palm>();
    scene().addChild(palm);
    palm->setTouchEnabled(true);
    palm->setTouchesEnabled(true);
    tap({10, 10});
    EXPECT_EQ(palm->felt, "") << "the first one stays";
    palm->setTouchEnabled(false);
    palm->setTouchesEnabled(true);
    press({10, 10}, 1);
    press({90, 10}, 2);
    lift({10, 10}, 1);
    palm->addKeyboardEventListener();
    Input::In().key(KeyLeft, true);
    steps(1);
    palm->removeKeyboardEventListener();
    Input::In().key(KeyLeft, true);
    steps(1);
    EXPECT_EQ(palm->felt, "+1+2-1k26");
}
