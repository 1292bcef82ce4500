#include "dormant/widgets/WScrollView.h"
#include "tests/engine/Fingers.h"

TEST_F(Fingers, ScrollsWhatExistsAlready) {
    const RefPtr<Node> map = Node::create();
    map->setContentSize({1000, 300});
    const RefPtr<WScrollView> view = WScrollView::create({400, 400}, map);
    scene().addChild(view);
    EXPECT_EQ(view->getContainer(), map);
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, 0}));
    EXPECT_EQ(map->convertToWorldSpace({}), (Vec2{0, 100}));  // hangs from the upper edge

    map->setContentSize({1000, 900});
    EXPECT_EQ(view->minContainerOffset(), (Vec2{-600, -500}));
    view->setContentOffset({-900, -200});
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    view->setContentOffset({-100, 0}, true);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-600, -200}));
    steps(30);
    EXPECT_EQ(view->getContentOffset(), (Vec2{-100, 0}));
}
