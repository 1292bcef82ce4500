/*
 * Checks small widgets and effects by what can be seen from outside: pixels, positions, the
 * current animation and whether a node still has a parent. Most checks depend on time, so a test
 * starts something, waits for a chosen moment and looks again. The waits therefore belong to the
 * durations of the animations and must change with them.
 */
#include "core/texts_generated.h"
#include "dormant/widgets/NodeTools.h"
#include "dormant/widgets/RewardAnimations.h"
#include "dormant/widgets/TextContainerNode.h"
#include "dormant/widgets/TintableEffect.h"
#include "dormant/widgets/TipsExtras.h"
#include "engine/loop/ColorLayer.h"
#include "engine/loop/Window.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "tests/journeys/WidgetTest.h"
#include "ui/base/AnimProgressTo.h"

// The node's position is at the centre of the sprite. The picture isn't upside down.
TEST_F(WidgetTest, NodeIsRenderedToASprite) {
    const RefPtr<Node> node = Node::create();
    node->setPosition({300, 900});
    node->addChild(ColorLayer::create({255, 0, 0, 255}, {20, 10}));
    // The sprite is larger than the red layer of 20 by 10. With the node's origin at the sprite's
    // centre, red must cover x from 0 to 20 and y from 0 to 10, counted from that centre.
    const RefPtr<Sprite> sprite = getBlurNode(node, {60, 40});
    EXPECT_EQ(node->getPosition().y, 900);
    EXPECT_EQ(sprite->getContentSize().width, 60);

    sprite->setPosition({568, 320});
    background->addChild(sprite);
    // One step is needed to draw the sprite before the window is captured.
    runSteps(1);
    const Pixels pixels = Window::In()->capture();
    const Size window = background->getContentSize();
    const auto isRed = [&](float x, float y) {
        // Turns an offset from the sprite's centre into a pixel. Rows of the picture count from
        // the top while y grows upwards, hence the subtraction. In a window 640 high, captured at
        // the same size, the offset (3, 5) is the pixel (571, 315).
        const Color4B colour = pixels.at(int((568 + x) * float(pixels.width) / window.width),
                                         int((window.height - 320 - y) * float(pixels.height) / window.height));
        return colour.r == 255 && colour.g == 0;
    };
    EXPECT_TRUE(isRed(3, 5) && isRed(17, 5));
    // The points lie below, left of, right of and above the red area. The first one would be red
    // if the picture were upside down.
    EXPECT_FALSE(isRed(10, -5) || isRed(-5, 5) || isRed(25, 5) || isRed(10, 15));
}

TEST_F(WidgetTest, RewardAnimationsRemoveThemselves) {
    int done = 0;
    const auto count = [&] { ++done; };
    playGetRiruvudurBallAnim(250, count);
    // Each screenshot is taken while the animation is still running, and the wait after it lets
    // the animation end before the next one starts.
    waitSeconds(0.7f);
    saveScreenshot("reward-coins");
    waitSeconds(1);
    playGetLevelActivityPhysicalPower(5, count);
    waitSeconds(0.7f);
    saveScreenshot("reward-drinks");
    waitSeconds(1);
    playGetEquipsAnim("Racket-Storm.png", "疾风骤雨", 12, count);
    waitSeconds(0.7f);
    saveScreenshot("reward-equip");
    waitSeconds(2);
    EXPECT_EQ(done, 3);
    // A reward that didn't remove its node would raise this number.
    EXPECT_EQ(Director::In().getRunningScene()->getChildren().size(), 1);
}

TEST_F(WidgetTest, ClosedTipIsReopenedForThreeSeconds) {
    const RefPtr<TipsAuto> tip = TipsAuto::create();
    tip->setPosition({568, 320});
    background->addChild(tip);
    tip->setTips(Tips::Beside, text::tapToUnlock, false);
    waitSeconds(0.5f);
    saveScreenshot("tips-auto");
    EXPECT_TRUE(findVisible("TipsText"));

    // Asks the tip again on each call, because the animation changes between the checks.
    const auto currentAnimation = [&] { return tip->getTipsNode()->getCurAnimation(); };
    EXPECT_FALSE(openThenLoop(*tip)) << "the tip is open already";
    closeInstantly(*tip);
    EXPECT_EQ(currentAnimation(), "");
    open(*tip);
    // The two waits enclose the limit of three seconds: after 2.5 the tip is still open, after 3.1
    // it has closed.
    waitSeconds(2.5f);
    EXPECT_EQ(currentAnimation(), "Open");
    waitSeconds(0.6f);
    EXPECT_EQ(currentAnimation(), "OFF");
}

TEST_F(WidgetTest, EffectIsTinted) {
    const RefPtr<TintableEffect> effect = TintableEffect::create("CoinReward.csb");
    background->addChild(effect);
    const Color3B red{200, 0, 0};
    effect->setEffectColor(red);
    EXPECT_EQ(BaseNode::find<Node>(effect, "coinNumText")->getColor(), red);
    // The colour goes to the nodes inside the effect, while the effect's own colour stays
    // different.
    EXPECT_NE(effect->getColor(), red);
}

TEST_F(WidgetTest, EffectPlayedFromAFrameDropsItsQueue) {
    const RefPtr<TintableEffect> effect = TintableEffect::create("CoinReward.csb");
    background->addChild(effect);
    effect->pushFrames("riruvudurBall", true);
    effect->playThenDelete(0, false);
    runSteps(2);
    // The effect must survive the first steps, otherwise the check after the long wait would prove
    // nothing.
    EXPECT_TRUE(effect->getParent());
    waitSeconds(20);
    EXPECT_FALSE(effect->getParent()) << "the queued animation must not follow";
}

TEST_F(WidgetTest, LoadingBarAnimationIsReversed) {
    const RefPtr<ui::LoadingBar> bar = ui::LoadingBar::create();
    background->addChild(bar);
    // Reversed, the action runs from 80 to 20. After one step the bar is still near 80, and after
    // the full second it stands at exactly 20.
    bar->runAction(AnimProgressFromTo::create(1, 20, 80)->reverse());
    runSteps(1);
    EXPECT_GT(bar->getPercent(), 75);
    waitSeconds(1.1f);
    EXPECT_EQ(bar->getPercent(), 20);
}

TEST_F(WidgetTest, ScaleButtonReportsTaps) {
    int presses = 0;
    Tools::createScaleButton("Riruvudur/Test/backtotopnormal.png", {568, 320}, background, [&](Node&) { ++presses; });
    tap(Vec2{568, 320});
    EXPECT_EQ(presses, 1);
}

TEST_F(WidgetTest, TextRowClosesTheGapOfARemovedText) {
    const RefPtr<TextContainerNode> row = TextContainerNode::create();
    const auto append = [&](float width) {
        const RefPtr<ui::Text> text = ui::Text::create("x", "", 20);
        // A fixed area makes the expected positions independent of the font.
        text->setArea({width, 30});
        row->appendText(text);
    };
    for (const float width : {40, 60, 20}) append(width);
    // The width is the sum 40 + 60 + 20.
    EXPECT_EQ(row->getContentSize(), (Size{120, 30}));
    EXPECT_EQ(row->getTextAtIndex(1)->getPosition(), (Vec2{90, 15}));
    row->removeChildTextAtIndex(0);
    EXPECT_EQ(row->getTextAtIndex(0), nullptr);
    // The text moves left by the width of the removed one: 90 - 40 = 50.
    EXPECT_EQ(row->getTextAtIndex(1)->getPosition().x, 50);
    // Indices aren't given out again. A removed text leaves a null at its index and still counts,
    // so the next text gets index 3.
    EXPECT_EQ(row->getCurrentTotalCountOfChildText(), 3);
    row->removeChildTextAtIndex(2);
    append(10);
    // 115 is the x of the remaining text, 50, plus its width of 60 and half of the new width of
    // 10.
    EXPECT_EQ(row->getTextAtIndex(3)->getPosition().x, 115) << "after the last remaining text";
    EXPECT_EQ(row->getTextAtIndex(4), nullptr);
}
