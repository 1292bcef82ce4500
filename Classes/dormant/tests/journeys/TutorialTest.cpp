/*
 * Drives the tutorial widgets through taps and checks what each one lets through, moves or calls
 * back. The hint test shares one button and two counters across its steps, so each expected pair
 * builds on the taps before it. The other tests cover a node lent to a tutorial layer and given
 * back, the lines in a coach's bubble, and a page that reports its own closing.
 */
#include "core/MultiLanguageUtils.h"
#include "dormant/tutorial/TutorialBlocks.h"
#include "dormant/tutorial/TutorialHints.h"
#include "engine/ui/Text.h"
#include "match/tutorial/TutorialSystem.h"
#include "tests/journeys/WidgetTest.h"

TEST_F(WidgetTest, HintsBlockAllTouchesExceptOnTheirButton) {
    int presses = 0, done = 0;
    const RefPtr<ui::Button> button = ui::Button::create("Riruvudur/UI/button-main.png");
    button->setPosition({568, 250});
    button->addClickEventListener([&](Node&) { ++presses; });
    background->addChild(button);
    const Vec2 middle = button->getPosition();
    const auto tapHint = [&](const char* name, Vec2 at) {
        waitSeconds(1);
        saveScreenshot(std::string("guide-") + name);
        // This point is far from the button at (568, 250). The background's counter isn't reset
        // between hints, so a touch that leaks through one hint fails the later checks too.
        tap(Vec2{30, 600});
        EXPECT_EQ(background->taps, 0) << name << " must block touches elsewhere";
        tap(at);
        waitSeconds(0.5f);
    };

    maskChest(*button);
    tapHint("chest", middle + Vec2{-50, 50});
    EXPECT_EQ(TutorialSystem::In().getStep(), 1);
    maskEquipWithCallBack(*background->getChildren()[0], *button, [&] { ++done; });
    tapHint("card", middle);
    // The card hint runs its callback but keeps the tap from the button, hence 0 presses. The
    // drinks hint below lets the same tap do both, which gives 1 press and 2 callbacks.
    EXPECT_EQ(std::pair(presses, done), std::pair(0, 1));
    showPropTips(*button, [&] { ++done; });
    tapHint("drinks", middle);
    EXPECT_EQ(std::pair(presses, done), std::pair(1, 2));

    const RefPtr<ui::Text> label = ui::Text::create();
    setTextWithLanguage(label, text::goOn, 34);
    // The label's position is relative to the button, so half of the button's size puts it in the
    // middle.
    label->setPosition({button->getContentSize().width / 2, button->getContentSize().height / 2});
    setButtonAndTextTop(*background, *button, "Riruvudur/UI/button-main.png", *label, [&] { ++done; });
    waitSeconds(1);
    saveScreenshot("guide-copy");
    for (int i = 0; i < 2; ++i) tap(middle);
    EXPECT_EQ(std::pair(presses, done), std::pair(2, 3))
        << "the first tap removes the copy, the second one presses the button";

    initOffLine();
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::Finished);
}

TEST_F(WidgetTest, TutorialLayerBorrowsANodeAndReturnsIt) {
    const auto open = [this]<class T>(const RefPtr<T>& node) {
        background->addChild(node);
        return node;
    };
    const RefPtr<Node> parent = open(Node::create());
    const RefPtr<Node> button = ui::Button::create("Riruvudur/UI/button-main.png");
    parent->setPosition({500, 300});
    // An order other than the default shows at the end whether the layer restores it.
    parent->addChild(button, 7);
    button->setPosition({10, 0});
    const RefPtr<TutorialLayer> layer = open(TutorialLayer::create());
    layer->moveInNode(button, Tips::Above, text::training);
    // The parent moves while the layer holds the button: 600 + 10 gives the expected x of 610.
    parent->setPosition({600, 300});
    waitSeconds(1);
    saveScreenshot("lesson-borrowed");
    EXPECT_EQ(button->getParent(), layer.get());
    EXPECT_EQ(button->getPosition(), (Vec2{610, 300})) << "the node must follow its original parent";
    layer->moveBackToNode();
    EXPECT_EQ(button->getParent(), parent.get());
    EXPECT_EQ(button->getPosition(), (Vec2{10, 0}));
    EXPECT_EQ(button->getLocalZOrder(), 7);
}

TEST_F(WidgetTest, CoachSpeaksInUpToTwoLines) {
    for (int i = 1; i <= 3; ++i) {
        const RefPtr<TutorialNode> coach = TutorialNode::create(i, TutorialNode::Gesture(i), i, i == 2);
        background->addChild(coach);
        coach->setPosition({300 + float(i % 2) * 500, float(i) * 190 - 60});
        // The third coach gets a plain text instead of separate lines, so the check of the line
        // count doesn't apply to it.
        if (i == 3) {
            coach->addNormalText(text::tapForShortShot);
            continue;
        }
        coach->insertTextLine("向前", {20, 40, 120}, 25, 1);
        coach->insertTextLine("跑！", {220, 40, 20}, 25, 1);
        coach->insertTextLine("快！", {20, 40, 120}, 25, 2);
        EXPECT_EQ(coach->getChildren().back()->getChildren().size(), i == 1 ? 2 : 1)
            << "a bubble with one line has no second one";
    }
    waitSeconds(0.5f);
    saveScreenshot("lesson-coach");
}

TEST_F(WidgetTest, TutorialPageClosesWhenTapped) {
    int closed = 0;
    const RefPtr<TutorialStepLayer> page = TutorialStepLayer::create(1);
    page->onClosed = [&] { ++closed; };
    background->addChild(page);
    tap("Btn");
    waitSeconds(0.5f);
    EXPECT_FALSE(findVisible("Box"));
    EXPECT_EQ(closed, 1);
}
