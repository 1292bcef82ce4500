/*
 * Plays the tutorial in the whole game, from signing in as a guest to the main menu and on to the
 * first upgrade. The tests act through widget names, touches and keys, and wait for a named widget
 * before they use a new screen. Between actions they run the clock on, because masks and hints
 * come and go with time. Progress is read from the lesson on screen during the match, and from
 * TutorialSystem afterwards.
 */
#include <cstdlib>

#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "match/tutorial/TutorialMatch.h"
#include "match/tutorial/TutorialSystem.h"
#include "tests/journeys/WholeGame.h"
#include "ui/base/CommonUtils.h"

namespace {

class Tutorial : public WholeGame {
protected:
    // Needs a running scene with at least one child. Gives null if the first child has another
    // type, so call it only while the wanted screen is shown.
    template <class T> T* screen() {
        return dynamic_cast<T*>(Director::In().getRunningScene()->getChildren().front().get());
    }
    // Signs in again, from the login screen.
    void restart() {
        CommonUtils::transToLoginScene(false);
        waitSeconds(0.1f);
        signInAsGuest();
    }
    // Random touches and presses of the back key, but none of the button that skips the lesson.
    void pressRandomly() {
        constexpr const char* buttons[] = {"leftBtn", "rightBtn", "hitShort", "hitLong", "smashBtn", "button"};
        const char* const button = buttons[std::rand() % std::size(buttons)];
        const Vec2 anywhere = {float(std::rand() % 1136), float(std::rand() % 500)};
        // About half of the calls aim at a button, provided it is visible; the others take a
        // random point with a height below 500.
        const Vec2 at = std::rand() % 2 && findVisible(button) ? middleOf(button) : anywhere;
        const int finger = 1 + std::rand() % 2;
        // Of 60 values, 0 to 5 begin a touch, 6 to 9 end one, 10 moves one and 11 presses back.
        // The other 48 only run a step, so touches are often held for a while.
        const int what = std::rand() % 60;
        if (what < 6) Input::In().touch(finger, TouchPhase::Began, at);
        if (what >= 6 && what < 10) Input::In().touch(finger, TouchPhase::Ended, at);
        if (what == 10) Input::In().touch(finger, TouchPhase::Moved, at);
        if (what == 11) pressKey(KeyBack);
        runSteps(1);
    }
    // Wins a league match at once.
    void winMatch() {
        tap("ButtonEnter");
        waitFor("scoreNumTxt", 30);
        waitSeconds(4);
        // The score text has shown by now that the match is open, which the cast to GameLayer
        // relies on.
        screen<GameLayer>()->delayShowGameOver(true, false);
        waitFor("getBtn");
        waitSeconds(1);
        tap("getBtn");
        waitFor("ButtonMatch");
        waitSeconds(1);
    }
};

}  // namespace

TEST_F(Tutorial, RandomInputCompletesIt) {
    // A fixed seed repeats the same input in each run with the same C library.
    std::srand(4);
    signInAsGuest();
    waitFor("TutorialWelcom");
    // Stops in the middle of the lesson, at HitLong or after 300 seconds of game time, so that the
    // restart below interrupts an unfinished tutorial.
    for (int i = 0; i < 300 * Director::stepsPerSecond && screen<TutorialMatch>()->getStep() < LessonStep::HitLong; ++i)
        pressRandomly();
    // Random input can leave fingers down, and these touches must not carry over into the next
    // screen.
    Input::In().cancelAll();
    restart();
    waitFor("TutorialWelcom");
    for (int i = 0; i < 300 * Director::stepsPerSecond && !findVisible("TutorialOver"); ++i) pressRandomly();
    Input::In().cancelAll();
    waitSeconds(1);
    // The closing screen may have gone during the wait, and then the back key is not needed.
    if (findVisible("TutorialOver")) pressKey(KeyBack);
    waitFor("ButtonMatch");
}

TEST_F(Tutorial, AcceptsKeysAndEarlyTouches) {
    signInAsGuest();
    waitFor("TutorialWelcom");
    waitSeconds(1);
    tap("button");
    waitSeconds(1);  // until the first tip masks the other buttons
    const auto step = [this] { return screen<TutorialMatch>()->getStep(); };
    // The sum is KeyA + 3, the key D. It is held until the lesson asks to walk left, for two
    // seconds at most.
    Input::In().key(KeyA + 'D' - 'A', true);
    for (int i = 0; i < 2 * Director::stepsPerSecond && step() != LessonStep::WalkLeft; ++i) runSteps(1);
    // A button held during the mask takes effect when it is removed.
    Input::In().key(KeyA + 'D' - 'A', false);
    Input::In().touch(1, TouchPhase::Began, middleOf("leftBtn"));
    waitSeconds(4);
    // No second touch was sent, so only the one held since the mask can have completed WalkLeft.
    EXPECT_EQ(step(), LessonStep::HitShort);
    Input::In().cancelAll();
}

TEST_F(Tutorial, LeadsToTheFirstUpgrade) {
    signInAsGuest();
    waitFor("TutorialWelcom");
    waitSeconds(1);
    tap("btn");  // skips the match
    waitFor("ButtonMatch");
    waitSeconds(1);
    tap("ButtonMatch");
    waitSeconds(1);
    pressKey(KeyBack);  // ignored: the player has to agree
    waitSeconds(0.5f);
    tap("buttonGreen");
    waitFor("TextRankpg");
    waitSeconds(1);
    tap("ButtonClose");  // masked
    pressKey(KeyBack);
    for (const char* button : {"ButtonRight", "ButtonLeft"}) {
        tap(button);
        waitSeconds(0.5f);
    }
    EXPECT_GT(middleOf("ButtonEnter").x, 0) << "the highlighted enter button must stay in view";
    winMatch();

    restart();
    // After a won match, signing in again leads to the main menu and no longer to the welcome
    // screen.
    waitFor("ButtonMatch");
    waitSeconds(1);
    saveScreenshot("tutorial-equipment");
    tap("ButtonMatch");  // masked
    waitSeconds(1);
    EXPECT_FALSE(findVisible("TextRankpg"));
    pressKey(KeyBack);  // the hint can be closed
    tap("ButtonMatch");
    waitFor("TextRankpg");
    waitSeconds(1);
    pressKey(KeyBack);
    waitSeconds(1);
    tap("ButtonEquip");
    waitFor("wearBtn");
    waitSeconds(1);
    saveScreenshot("tutorial-wear");
    tap("wearBtn");
    waitSeconds(1);
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::PlayAgain);
    tap("upgradeBtn");
    waitSeconds(1);
    EXPECT_EQ(balance("CoinsNum"), 450);
    restart();
    waitFor("ButtonMatch");
    waitSeconds(1.5f);
    tap("ButtonMatch");
    waitFor("TextRankpg");
    waitSeconds(1);
    winMatch();
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::Finished);

    // The hint about the lobby comes before the one about the new chest.
    waitSeconds(3);
    saveScreenshot("tutorial-lobby");
    tap("ButtonLobby");
    waitSeconds(3);
    // The chest hint has to wait until the player is back from the lobby.
    EXPECT_FALSE(findVisible("TipsText"));
    tap("BackBtn");
    waitFor("TipsText");
    saveScreenshot("tutorial-chest");
}
