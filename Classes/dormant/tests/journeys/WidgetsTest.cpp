#include "dormant/match/qualityHandle.h"
#include "dormant/menu/Entries.h"
#include "dormant/questions/DialogParts.h"
#include "dormant/questions/PopUpConfirmLayer.h"
#include "dormant/questions/SmallPopUp.h"
#include "dormant/widgets/Bubbles.h"
#include "dormant/widgets/FreeEffect.h"
#include "dormant/widgets/NodeTools.h"
#include "dormant/widgets/RewardAnimations.h"
#include "engine/draw/ColorLayer.h"
#include "engine/draw/Sprite.h"
#include "engine/loop/Events.h"
#include "engine/loop/Window.h"
#include "engine/ui/LoadingBar.h"
#include "engine/ui/Text.h"
#include "match/GameLayer.h"
#include "tests/game/BareMatch.h"
#include "tests/journeys/Gallery.h"
#include "ui/base/AnimProgressTo.h"

// A node in the middle of its picture, the right way up.
TEST_F(Gallery, PicturesOfNodes) {
    const RefPtr<Node> node = Node::create();
    node->setPosition({300, 900});
    node->addChild(ColorLayer::create({255, 0, 0, 255}, {20, 10}));
    const RefPtr<Sprite> taken = getBlurNode(node, {60, 40});
    EXPECT_EQ(node->getPosition().y, 900);
    EXPECT_EQ(taken->getContentSize().width, 60);

    taken->setPosition({568, 320});
    room->addChild(taken);
    steps(1);
    const Pixels seen = Window::In()->capture();
    const auto isRed = [&](int x, int y) {
        const Color4B colour = seen.at((568 + x) * seen.width / 1136, (320 - y) * seen.height / 640);
        return colour.r == 255 && colour.g == 0;
    };
    EXPECT_TRUE(isRed(3, 5) && isRed(17, 5));
    EXPECT_FALSE(isRed(10, -5) || isRed(-5, 5) || isRed(25, 5) || isRed(10, 15));
}

TEST_F(Journey, StrokesHaveNames) {
    PlayerControl& hitter = *startMatch(GameMode::Training)->getPlayer();
    hitter.smashes = 2;
    hitter.stroke.fault = HitFault::Exhausted;
    const auto nameOf = [&](HitLineType line, bool quiet) {
        const RefPtr<Node> place = Node::create();
        qualityHandle(*place, {568, 300}, hitter, line, quiet);
        const auto& words = place->getChildren();
        return words.empty() ? "" : dynamic_cast<ui::Text&>(*words.front()).getString();
    };
    EXPECT_EQ(nameOf(l_hightSmash, true), "扣杀x3");
    EXPECT_EQ(nameOf(l_lowSmash, false), "精准");
    EXPECT_EQ(nameOf(l_lowSmash, true), "");
    EXPECT_EQ(nameOf(faultHitNotPass, false), "体力耗尽");
    EXPECT_EQ(nameOf(l_highHit1_hard, false), "");
}

TEST_F(Gallery, QuestionsWithManyButtonsAreAnsweredOnce) {
    using Style = EN_POP_UP_BUTTON_STYLE;
    const std::string title = "网络", message = "网络好像断了，去设置里看看吗？";
    const PopUpConfirmLayer::Buttons buttons{{.title = "重试", .style = Style::Red},
                                             {.title = "退出", .style = Style::Orange, .enabled = false},
                                             {.title = "看", .icon = {"Riruvudur/UI/icon-video.png", 0.46f}}};
    const auto open = [&](const RefPtr<PopUpConfirmLayer>& question, const char* button) {
        std::vector<int> answers;
        question->setButtonClickCallBackFunc([&](int answer) { answers.push_back(answer); });
        openPopUp(question);
        seconds(0.5f);
        picture(std::string("confirm-") + button);
        const Vec2 middle = middleOf(button);
        for (int i = 0; i < 2; ++i) tap(middle);
        seconds(0.3f);
        return answers;
    };
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "ContainerButton"), std::vector{1});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, buttons), "CloseBtn"), std::vector{0});
    EXPECT_EQ(open(PopUpConfirmLayer::create(message, title, [](Ref*) {}), "ContainerButton"), std::vector{1});
    EXPECT_EQ(room->taps, 0);
}

TEST_F(Gallery, RewardsPopUpAndGo) {
    int done = 0;
    const auto count = [&] { ++done; };
    playGetRiruvudurBallAnim(250, count);
    seconds(0.7f);
    picture("reward-coins");
    seconds(1);
    playGetLevelActivityPhysicalPower(5, count);
    seconds(0.7f);
    picture("reward-drinks");
    seconds(1);
    playGetEquipsAnim("Racket-Storm.png", "疾风骤雨", 12, count);
    seconds(0.7f);
    picture("reward-equip");
    seconds(2);
    EXPECT_EQ(done, 3);
    EXPECT_EQ(Director::In().getRunningScene()->getChildren().size(), 1);
}

TEST_F(Gallery, DialogsAnnounceThatTheyAreGone) {
    std::string heard;
    Events::In().listen("question is gone", [&](void*) { heard += "gone "; });
    RefPtr<Announced<PopUpLayerNew>> kept = make<Announced<PopUpLayerNew>>("网络", "断了");
    const PopUpLayerNew& dialog = *openPopUp(kept);
    kept->setDeallocDiapatchEventName("question is gone");
    seconds(0.5f);
    hideYesAndNoBtns(dialog);
    updateInfo(dialog, "又连上了");
    EXPECT_FALSE(see("YES") || see("NO"));
    EXPECT_EQ(dynamic_cast<ui::Text&>(*see("popupText")).getString(), "又连上了");
    tap("CloseBtn");
    EXPECT_EQ(heard, "") << "somebody has it still";
    kept = nullptr;
    EXPECT_EQ(heard, "gone ");
    openPopUp(PopUpConfirmLayer::create("断了", "网络", PopUpConfirmLayer::Buttons{}))
        ->setDeallocDiapatchEventName("question is gone");
    tap("CloseBtn");
    EXPECT_EQ(heard, "gone gone ");
}

TEST_F(Gallery, MessagesCloseByThemselves) {
    const WeakPtr<SmallPopUp> small = openPopUp(SmallPopUp::create(13));
    seconds(0.5f);
    picture("small");
    tap("wall");
    EXPECT_EQ(room->taps, 1) << "lets touches pass";
    seconds(3.5f);
    EXPECT_FALSE(small);
}

TEST_F(Gallery, OneBubbleServesAllStyles) {
    const RefPtr<TipsAuto> tip = TipsAuto::create();
    tip->setPosition({568, 320});
    room->addChild(tip);
    tip->setTips(1, 424, false);
    seconds(0.5f);
    picture("tips-auto");
    EXPECT_TRUE(see("TipsText"));

    // It can say the same once more.
    const auto now = [&] { return tip->getTipsNode()->getCurAnimation(); };
    EXPECT_FALSE(openThenLoop(*tip)) << "it is open";
    closeInstantly(*tip);
    EXPECT_EQ(now(), "");
    open(*tip);
    seconds(2.5f);
    EXPECT_EQ(now(), "Open");
    seconds(0.6f);
    EXPECT_EQ(now(), "OFF");
}

TEST_F(Gallery, EffectsAreTintedAndPlayedFromAnywhere) {
    const RefPtr<FreeEffect> effect = FreeEffect::create("CoinReward.csb");
    room->addChild(effect);
    const Color3B red{200, 0, 0};
    effect->setEffectColor(red);
    EXPECT_EQ(BaseNode::find<Node>(effect, "coinNumText")->getColor(), red);
    EXPECT_NE(effect->getColor(), red);
    effect->pushFrames("riruvudurBall", true);
    effect->playThenDelete(0, false);
    steps(2);
    EXPECT_TRUE(effect->getParent());
    seconds(20);
    EXPECT_FALSE(effect->getParent()) << "nothing was to follow";
}

TEST_F(Gallery, ProgressCanGoBackwards) {
    const RefPtr<ui::LoadingBar> bar = ui::LoadingBar::create();
    room->addChild(bar);
    bar->runAction(AnimProgressFromTo::create(1, 20, 80)->reverse());
    steps(1);
    EXPECT_GT(bar->getPercent(), 75);
    seconds(1.1f);
    EXPECT_EQ(bar->getPercent(), 20);
}

TEST_F(Gallery, TheDailyGiftCanStandAnywhere) {
    int taps = 0;
    const RefPtr<Node> tree = BaseNode::load("ResourcesV300/Deduzezar5Node/DailySignInNode.csb");
    dynamic_cast<DailySignInNode&>(*tree).setClickedCallback([&] { ++taps; });
    tree->setPosition({568, 320});
    room->addChild(tree);
    steps(1);
    picture("entry-daily-gift");
    tap("BgButton");
    EXPECT_EQ(taps, 1);
}
