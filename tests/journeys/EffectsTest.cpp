/*
 * Runs the small animated pieces of the screens and checks them midway and after their end: tips,
 * queued animations, a mask with a hole, progress bars and rewards that fly to counters. Each test
 * puts its object on the screen behind or opens it as a pop-up, moves game time on and then reads
 * its state. Where an object should delete itself, a WeakPtr shows whether it has.
 */
#include "core/texts_generated.h"
#include "engine/loop/ColorLayer.h"
#include "engine/loop/Window.h"
#include "engine/tree/Sprite.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "tests/journeys/WidgetTest.h"
#include "ui/base/AnimProgressTo.h"
#include "ui/base/CommonUtils.h"
#include "ui/base/FlyingObjectsLayer.h"
#include "ui/base/LoadEffect.h"
#include "ui/base/MaskLayer.h"
#include "ui/dialogs/Tips.h"

using Effects = WidgetTest;

TEST_F(Effects, TipsOpenAndClose) {
    struct {
        int style, text;
        Vec2 at;
    } const tips[] = {{0, text::tapToUnlock, {180, 120}},
                      {1, text::tellWhenReady, {60, 600}},
                      {2, text::tapToUnlock, {568, 600}},
                      {3, text::tellWhenReady, {568, 120}},
                      {5, text::tapToUnlock, {900, 400}}};
    // Keeps the tips alive past their closing, so that the animation of the first can still be
    // read at the end.
    std::vector<RefPtr<Tips>> shown;
    for (const auto& tip : tips) {
        shown.push_back(Tips::create());
        shown.back()->setPosition(tip.at);
        background->addChild(shown.back());
        shown.back()->setTipsWithAutoClose(tip.style, tip.text, 2, false);
    }
    runSteps(5);
    saveScreenshot("tips-open");
    waitSeconds(1);
    saveScreenshot("tips");
    // Brings the total to more than 2.3 seconds, past the 2 seconds after which the tips close.
    waitSeconds(1.3f);
    saveScreenshot("tips-closed");
    EXPECT_EQ(shown[0]->getTipsNode()->getCurAnimation(), "OFF");
}

// The timer of the old tip must not close the new one.
TEST_F(Effects, NewTipReplacesTheOldOne) {
    const WeakPtr<Tips> tip = openPopUp(Tips::create());
    tip->setTips(0, text::tapToUnlock, 0.0f, 1.0f);
    waitSeconds(0.5f);
    // Replaces the first tip after 0.5 of its 1 second. The checks follow at 1.5 seconds, when the
    // old timer would have run out, and also make sure that only one child is left.
    tip->setTips(1, "又一条", false);
    waitSeconds(1);
    EXPECT_EQ(tip->getChildren().size(), 1);
    EXPECT_EQ(tip->getTipsNode()->getCurAnimation(), "Open");
    tip->closeAndDelete();
    waitSeconds(0.5f);
    EXPECT_FALSE(tip);
}

// The crowd stands up, cheers twice and sits down.
TEST_F(Effects, QueuedAnimationsPlayInOrder) {
    const WeakPtr<LoadEffect> crowd = openPopUp(LoadEffect::createAnimate("BG_Crowds.csb"));
    crowd->setPosition({568, 0});
    crowd->play("Transition1");
    for (const char* next : {"Cheers_Loop", "Cheers_Loop", "Transition2"}) crowd->pushFrames(next, false);
    crowd->pushFrames("Quiet_Loop", true);
    int ends = 0;
    crowd->setEndCallBack([&] { ++ends; });
    // Long enough for "Transition1" to end, which is why the list below begins with the cheering.
    waitSeconds(1);
    saveScreenshot("crowd");
    std::string played;
    for (std::string last; ends == 0; runSteps(1)) {
        // Adds a name only when it differs from the last one, so the two rounds of "Cheers_Loop"
        // appear as one entry.
        if (last != crowd->getCurAnimation()) played += (last = crowd->getCurAnimation()) + ' ';
    }
    EXPECT_EQ(played, "Cheers_Loop Transition2 Quiet_Loop ");
    crowd->playThenDelete("Transition1");
    waitSeconds(5);
    EXPECT_FALSE(crowd);
}

TEST_F(Effects, MaskAcceptsTapsOnlyInItsHole) {
    int opened = 0;
    const WeakPtr<MaskLayer> mask = openPopUp(MaskLayer::create());
    // Only for the picture: the circle drawn next takes the place of the rectangle.
    mask->drawRectangle({200, 100}, {700, 400});
    runSteps(1);
    saveScreenshot("mask-rectangle");
    mask->drawCircle(80, {300, 300});
    mask->touchCallback = [&] { ++opened; };
    runSteps(1);
    saveScreenshot("mask-circle");
    // The circle has a radius of 80 around y = 300, so 381 is just outside; 379, tapped later, is
    // just inside.
    tap(Vec2{300, 381});
    // Hiding the mask changes only what is drawn. It must still block taps beside the hole, accept
    // the one inside and then delete itself.
    mask->setVisible(false);
    tap(Vec2{600, 300});
    EXPECT_TRUE(mask);
    tap(Vec2{300, 379});
    EXPECT_FALSE(mask);
    EXPECT_EQ(opened, 1);
    EXPECT_EQ(background->taps, 0);
}

TEST_F(Effects, ProgressBarsAnimate) {
    const RefPtr<ui::LoadingBar> bar = ui::LoadingBar::create();
    bar->setPercent(30);
    background->addChild(bar);
    float reported = 0;
    const RefPtr<AnimProgressTo> fill = AnimProgressTo::create(1, 80);
    fill->addPercentEvent([&](float percent) { reported = percent; });
    bar->runAction(fill);
    waitSeconds(0.5f);
    // Halfway from 30 to 80 is 30 + 50 / 2 = 55; the tolerance allows for the length of a step.
    EXPECT_NEAR(reported, 55, 2);
    EXPECT_EQ(bar->getPercent(), reported);
    // Starts at 100 whatever the bar shows now, so one step later it must still be above 95.
    bar->runAction(AnimProgressFromTo::create(1, 100, 0));
    runSteps(1);
    EXPECT_GT(bar->getPercent(), 95);
    waitSeconds(1.1f);
    EXPECT_EQ(bar->getPercent(), 0);
}

namespace {

// A counter like those of the menu.
class Counter : public Node, public FlyingObjectTargetContainer_abstract {
public:
    static RefPtr<Counter> create(int count, Vec2 at) { return make<Counter>(count, at); }
    using Node::init;
    bool init(int amount, Vec2 at) {
        // Must come before flyObject_init, which builds the text from it.
        count = amount;
        setPosition(at);
        flyObject_init();
        return true;
    }
    // Runs only between startScheduler and stopScheduler, so an idle counter costs nothing.
    void update(float seconds) override { flyObject_updateRefreshText(seconds); }
    int shown() const { return std::stoi(countText->getString()); }

private:
    void flyObject_init() override {
        const RefPtr<Sprite> icon = Sprite::create("Icon-Coin-small.png");
        const RefPtr<ui::Text> text = ui::Text::create(std::to_string(count), "", 30);
        text->setPosition({70, 0});
        addChild(icon);
        addChild(text);
        targetNode = icon;
        countText = text;
    }
    // The balance with the rewards already included; the text lags behind it until they have
    // landed.
    int getRealCurrentCount() override { return count; }
    void startScheduler() override { scheduleUpdate(); }
    void stopScheduler() override { unscheduleUpdate(); }

    int count = 0;
};

}  // namespace

TEST_F(Effects, FlyingRewardsUpdateTheirCounters) {
    FlyingObjectsMgr& rewards = *FlyingObjectsMgr::getInstance();
    rewards.addAmount(FlyingObjectsMgr::Coin, "match", 200);
    rewards.addAmount(FlyingObjectsMgr::Coin, "match", 100);
    rewards.addAmount(FlyingObjectsMgr::Gem, "gift", 5);
    // Takes the collecting method as a member pointer, so that coins and diamonds share the code.
    // The call fills in config->amount and returns the keys.
    const auto fly = [&](const RefPtr<Counter>& counter, auto collect) {
        const auto config = std::make_shared<FlyingObjectAnimConfig>();
        config->target = counter;
        config->keys = (rewards.*collect)(config->amount);
        return config;
    };
    const RefPtr<Counter> coins = Counter::create(1300, {700, 590}), diamonds = Counter::create(25, {900, 590});
    background->addChild(coins);
    background->addChild(diamonds);
    const WeakPtr<Node> flight = openPopUp(FlyingObjectsLayer::create(
        fly(coins, &FlyingObjectsMgr::getAllShouldShowUIAnimKeysCollection_Coin),
        fly(diamonds, &FlyingObjectsMgr::getAllShouldShowUIAnimKeysCollection_Gem), nullptr));
    // The flight first takes the rewards off the display: 1300 - (200 + 100) = 1000 coins and 25 -
    // 5 = 20 diamonds.
    EXPECT_EQ(coins->shown(), 1000);
    EXPECT_EQ(diamonds->shown(), 20);
    waitSeconds(0.35f);
    saveScreenshot("rewards-burst");
    waitSeconds(0.4f);
    saveScreenshot("rewards-fly");
    // Losing one target in mid-flight must not stop the coins from arriving or the layer from
    // deleting itself.
    diamonds->removeFromParent();  // its tab was closed
    waitSeconds(1.5f);
    EXPECT_EQ(coins->shown(), 1300);
    EXPECT_FALSE(flight);
    int left = 0;
    rewards.getAllShouldShowUIAnimKeysCollection_Coin(left);
    EXPECT_EQ(left, 0) << "collected rewards would fly again in the next menu";
}
