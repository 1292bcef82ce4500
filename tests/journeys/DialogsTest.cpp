/*
 * Opens dialogs above a screen that counts the taps and back presses reaching it, and drives them
 * with touches, keys and random input. A table pairs each kind of dialog with its buttons and the
 * answer each button gives, so the same steps run for all of them. The callback from recordAnswers
 * logs the answers, and a hook in the sound system logs what was played. The tests then compare
 * these logs with the counters of the screen behind: an open dialog gives one answer and lets
 * nothing through, and once it is gone, input reaches that screen again.
 */
#include <map>
#include <random>

#include "NetSystem/login/WaitingLayer.h"
#include "engine/loop/Input.h"
#include "engine/sound/Sound.h"
#include "engine/tree/Touch.h"
#include "engine/ui/Text.h"
#include "tests/journeys/WidgetTest.h"
#include "ui/base/FlyingObjectsLayer.h"
#include "ui/dialogs/PopUpLayer.h"
#include "ui/dialogs/PopUpLayerNew.h"
#include "ui/dialogs/Waiting.h"

namespace {

using Answer = std::function<void(int)>;
using Style = EN_POP_UP_BUTTON_STYLE;

// One kind of dialog. It holds a function instead of a dialog, because an answer closes the dialog
// and each run needs a new one. The numbers belong to the kind, not to the button name: "YES"
// answers 2 in the first entry and 1 in the others.
struct Sample {
    const char* name;
    std::function<RefPtr<Dialog>(const Answer&)> open;
    std::map<std::string, int> buttons;  // with their answers
};

const std::string title = "网络", message = "网络好像断了，去设置里看看吗？";

// Returns the type it was given, so that callers can still use the methods of PopUpLayerNew after
// setting the callback.
template <class T> RefPtr<T> withCallback(const RefPtr<T>& dialog, const Answer& answer) {
    dialog->setButtonClickCallBackFunc(answer);
    return dialog;
}

RefPtr<Dialog> makeQuestion(const Answer& answer) { return withCallback(PopUpLayer::create(5), answer); }

const Sample dialogs[] = {
    {"question", makeQuestion, {{"CloseBtn", 0}, {"NO", 1}, {"YES", 2}}},
    {"two-answers",
     [](const Answer& answer) {
         const auto dialog = withCallback(PopUpLayerNew::create(title, message), answer);
         dialog->showYesAndNoBtnsWithInfos("重试", Style::Orange, "退出", Style::Red);
         return dialog;
     },
     {{"CloseBtn", 0}, {"YES", 1}, {"NO", 2}}},
    {"one-answer",
     [](const Answer& answer) {
         const auto dialog = withCallback(PopUpLayerNew::create(title, message), answer);
         dialog->showOnlyYesBtnWithInfo("重试", Style::Default);
         return dialog;
     },
     {{"YES", 1}}},
};

}  // namespace

class Dialogs : public WidgetTest {
protected:
    Dialogs() {
        // Logs the bare file name and a space: "a/b/popUp.mp3" becomes "popUp.mp3 ". A name
        // without a slash is kept whole, since npos + 1 is 0.
        Sound::In().onStart = [this](const std::string& sound) { sounds += sound.substr(sound.rfind('/') + 1) + ' '; };
    }
    // The sound system outlives the fixture, and the hook captures this. Left in place, it would
    // write to a destroyed string in the next test.
    ~Dialogs() override { Sound::In().onStart = {}; }

    // Call this before the dialog is opened: it clears both logs, so a later call would also drop
    // the opening sound.
    Answer recordAnswers() {
        answers.clear();
        sounds.clear();
        return [this](int answer) { answers.push_back(answer); };
    }

    std::vector<int> answers;
    std::string sounds;
};

// Double-taps every button of every dialog: one answer, and no tap reaches the screen behind.
TEST_F(Dialogs, DoubleTapGivesOneAnswer) {
    for (const Sample& dialog : dialogs) {
        for (const auto& [button, answer] : dialog.buttons) {
            SCOPED_TRACE(std::string(dialog.name) + " " + button);
            // Doesn't keep the dialog alive, so it turns false as soon as the dialog is deleted.
            const WeakPtr<Node> shown = openPopUp(dialog.open(recordAnswers()));
            runSteps(6);
            // Each dialog has exactly one button with the answer 1, which gives one set of
            // pictures per dialog and not one per button.
            if (answer == 1) saveScreenshot(std::string(dialog.name) + "-opens");
            waitSeconds(0.5f);
            if (answer == 1) saveScreenshot(dialog.name);

            // Looked up once, because the button can't be found any more after the first tap.
            const Vec2 middle = middleOf(button);
            tap(middle);
            EXPECT_FALSE(shown);
            // The dialog is already gone, yet this tap and the one 0.2 seconds later must not
            // reach the screen behind. Only the tap after another 0.2 seconds counts there.
            tap(middle);
            if (answer == 1) saveScreenshot(std::string(dialog.name) + "-closes");
            waitSeconds(0.2f);
            tap(middle);
            EXPECT_EQ(answers, std::vector{answer});
            EXPECT_EQ(background->taps, 0);
            EXPECT_TRUE(sounds.starts_with("popUp.mp3 ")) << sounds;
            EXPECT_TRUE(sounds.ends_with("button.mp3 ")) << sounds;

            waitSeconds(0.2f);
            tap(middle);
            // Reads the counter and resets it for the next button in one go.
            EXPECT_EQ(std::exchange(background->taps, 0), 1) << "the screen behind still ignores taps";
        }
    }
}

TEST_F(Dialogs, DoubleTapThatOpensOneDoesNotAnswerIt) {
    openPopUp(makeQuestion(recordAnswers()));
    waitSeconds(0.5f);
    // The first dialog only serves to find out where the button will be; the back key then closes
    // it.
    const Vec2 yes = middleOf("YES");
    pressKey(KeyBack);
    waitSeconds(1);

    // Hits the screen behind, as the first half of a double-tap would. The dialog opens under the
    // finger, and the second half, 0.5 seconds later, must not answer it.
    tap(yes);
    openPopUp(makeQuestion(recordAnswers()));
    waitSeconds(0.5f);
    tap(yes);
    EXPECT_TRUE(answers.empty());
}

TEST_F(Dialogs, TwoFingersGiveOneAnswer) {
    openPopUp(makeQuestion(recordAnswers()));
    waitSeconds(0.5f);
    const Vec2 yes = middleOf("YES"), no = middleOf("NO");
    Input& input = Input::In();
    input.touch(1, TouchPhase::Began, yes);
    input.touch(2, TouchPhase::Began, no);
    runSteps(2);
    input.touch(1, TouchPhase::Moved, yes + Vec2{20, 10});
    // The finger on "NO" is lifted first and gives the answer 1. The other one is lifted over
    // "YES" in the same step and would add a 2 if the dialog still listened.
    input.touch(2, TouchPhase::Ended, no);
    input.touch(1, TouchPhase::Ended, yes);
    runSteps(1);
    EXPECT_EQ(answers, std::vector{1});
}

TEST_F(Dialogs, BackKeyClosesOnlyTheDialog) {
    openPopUp(makeQuestion(recordAnswers()));
    waitSeconds(0.5f);
    Input::In().key(KeyBack, true);
    waitSeconds(1);
    EXPECT_TRUE(answers.empty()) << "the back key must act on release";
    Input::In().key(KeyBack, false);
    runSteps(1);
    // The back key gives the same answer as the close button, 0.
    EXPECT_EQ(answers, std::vector{0});
    EXPECT_EQ(background->backPresses, 0);
}

TEST_F(Dialogs, WaitingForAVideoBlocksInput) {
    // A plain pointer is enough, as the scene keeps the layer until removeFromParent; it isn't
    // used after that.
    WaitingVideo* const video = openPopUp(WaitingVideo::create());
    waitSeconds(0.5f);
    saveScreenshot("waiting-video");
    pressKey(KeyBack);
    tap(Vec2{300, 300});
    EXPECT_EQ(background->backPresses + background->taps, 0);
    video->removeFromParent();
    pressKey(KeyBack);
    EXPECT_EQ(background->backPresses, 1);
}

namespace {

// A pop-up with the given scene file.
class SimplePopUp : public BaseLayer {
public:
    static RefPtr<SimplePopUp> create(const char* file) { return make<SimplePopUp>(file); }
    using BaseLayer::init;
    // This overload would hide the inherited init() without the using-declaration above.
    bool init(const char* file) {
        if (!BaseLayer::init()) return false;
        initRootNode(file, true);
        return true;
    }
};

}  // namespace

TEST_F(Dialogs, BackKeyGoesToTheTopmostScreen) {
    const WeakPtr<Node> question = openPopUp(makeQuestion(recordAnswers()));
    const WeakPtr<SimplePopUp> gift =
        openPopUp(SimplePopUp::create("2021gift/NewcomerGift.csb"));  // opened later, but has a lower z order
    // Stays open to the end of the test and must neither take the back key nor keep it from the
    // screens below.
    Node* const panel = openPopUp(FlyingObjectsLayer::create(nullptr, nullptr, nullptr));
    pressKey(KeyBack);
    EXPECT_FALSE(question);
    EXPECT_TRUE(gift);

    // While the spinner is shown, the back key must do nothing at all: the gift stays open, and
    // the press isn't passed on to the screen behind either.
    const WeakPtr<Node> spinner = WaitingLayer::createAndAddToScene(Director::In().getRunningScene(), 100);
    pressKey(KeyBack);
    EXPECT_TRUE(gift) << "the pop-up must stay open during a request";
    spinner->removeFromParent();

    Node* const close = gift->find<Node>("CloseBtn");
    close->setVisible(false);
    pressKey(KeyBack);
    EXPECT_TRUE(gift) << "without a visible close button, the back key must do nothing";
    close->setVisible(true);
    pressKey(KeyBack);
    EXPECT_FALSE(gift);
    // Covers the four presses so far: two closed a pop-up, two were ignored, and none of them fell
    // through.
    EXPECT_EQ(background->backPresses, 0);
    pressKey(KeyBack);
    EXPECT_EQ(background->backPresses, 1);
    panel->removeFromParent();
}

// Random taps, back keys and pauses, while answers open further dialogs: afterwards, the screen behind works again.
TEST_F(Dialogs, RandomInputLeavesTheScreenBehindUsable) {
    // A fixed seed, so that a failing round can be repeated.
    std::mt19937 random(1);
    const auto randomIndex = [&](size_t count) { return random() % count; };
    // Aims at a button if the chosen one is visible, otherwise anywhere on the 1136 x 640 screen.
    const auto randomPoint = [&]() -> Vec2 {
        const char* const names[] = {"YES", "NO", "CloseBtn", "ContainerButton"};
        const char* const name = names[randomIndex(std::size(names))];
        return findVisible(name) ? middleOf(name) : Vec2{float(randomIndex(1136)), float(randomIndex(640))};
    };
    // Calls itself through the std::function, since a lambda has no name to call. One answer in
    // three opens another dialog, so chains occur but die out.
    const std::function<void()> open = [&] {
        openPopUp(dialogs[randomIndex(std::size(dialogs))].open([&](int) {
            if (randomIndex(3) == 0) open();
        }));
    };
    // A reference, so that size() and back() below show the current state after each tap.
    const auto& screens = Director::In().getRunningScene()->getChildren();
    for (int round = 0; round < 50; ++round) {
        open();
        open();
        for (int i = 0; i < 100; ++i) {
            // Finger and phase are drawn independently, so a touch may also end or move without
            // having begun.
            Input::In().touch(int(randomIndex(2)), TouchPhase(randomIndex(4)), randomPoint());
            if (randomIndex(10) == 0) Input::In().key(KeyBack, randomIndex(2) == 0);
            if (randomIndex(30) == 0) Director::In().isPaused() ? Director::In().resume() : Director::In().pause();
            runSteps(int(randomIndex(4)));
        }
        // The round may end with the game paused or fingers down. Both are undone first, so that
        // the taps below are handled normally.
        Director::In().resume();
        waitSeconds(0.5f);
        Input::In().cancelAll();
        // Closes the topmost screen until only the one behind is left. As closing may open another
        // dialog, the limit of 100 keeps the loop from running forever.
        for (int left = 100; left > 0 && screens.size() > 1; --left) {
            tap(middleOf(*BaseLayer::getNodeByName(screens.back(), "CloseBtn")));
            waitSeconds(0.5f);
        }
        // The random input may have reached the screen behind, so its counters start again from
        // zero.
        background->taps = background->backPresses = 0;
        tap("backgroundButton");
        pressKey(KeyBack);
        ASSERT_EQ(background->taps, 1) << round;
        ASSERT_EQ(background->backPresses, 1) << round;
    }
}

// A match may lose the connection while it is paused by its menu.
TEST_F(Dialogs, WorkWhileTheGameIsPaused) {
    Director::In().pause();
    openPopUp(dialogs[1].open(recordAnswers()));
    runSteps(1);
    saveScreenshot("paused");
    // One step after opening, the background is already at full opacity: nothing may wait for a
    // fade that the pause holds up.
    EXPECT_EQ(findVisible("bgBlack")->getOpacity(), 255);
    tap("YES");
    tap("backgroundButton");
    EXPECT_EQ(answers, std::vector{1});
    EXPECT_EQ(background->taps, 1);
    // The Director is shared, so the pause would carry over into the next test.
    Director::In().resume();
}

// Styles that the game doesn't use yet.
TEST_F(Dialogs, UnusedStylesOpen) {
    openPopUp(PopUpLayer::create(28));
    waitSeconds(0.5f);
    saveScreenshot("offers");
    tap("Button_1");
    EXPECT_FALSE(findVisible("Close Panel"));

    for (const auto& [won, opened] : {std::pair{2, "1VS1 开放啦！"}, {3, "锦标赛开放啦！"}, {8, "新玩法开放啦！"}}) {
        // Replaces the real count with a fixed one. The lambda copies the number, because it stays
        // installed after the loop variable is gone.
        PopUpLayer::countWonMatches = [won = won] { return won; };
        EXPECT_EQ(PopUpLayer::create(29)->find<ui::Text>("popupText")->getString(), opened);
    }
}

// A screen without its scene file logs errors, and can still be closed.
TEST_F(Dialogs, CloseDespiteAMissingSceneFile) {
    // Neither the button nor the text exists without the file, so both calls below must cope with
    // a missing widget and let init succeed.
    class Broken : public BaseLayer {
    public:
        bool init() override {
            initRootNode("Riruvudur/PopUp/none.csb", true);
            onTap("CloseBtn", [this] { leave(); });
            find<ui::Text>("popupText")->setString(message);
            return BaseLayer::init();
        }
    };
    expectErrors(3);  // the file and two widgets
    const WeakPtr<Broken> shown = openPopUp(make<Broken>());
    runSteps(2);
    shown->leave();
    EXPECT_FALSE(shown);
}
