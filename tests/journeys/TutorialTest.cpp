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
    template <class T> T* screen() {
        return dynamic_cast<T*>(Director::In().getRunningScene()->getChildren().front().get());
    }
    // Kills and restarts the game.
    void restart() {
        CommonUtils::transToLoginScene(false);
        seconds(0.1f);
        signInAsGuest();
    }
    // Random touches and keys, but not on the button that skips the lesson.
    void fumble() {
        constexpr const char* buttons[] = {"leftBtn", "rightBtn", "hitShort", "hitLong", "smashBtn", "button"};
        const char* const button = buttons[std::rand() % std::size(buttons)];
        const Vec2 anywhere = {float(std::rand() % 1136), float(std::rand() % 500)};
        const Vec2 at = std::rand() % 2 && see(button) ? middleOf(button) : anywhere;
        const int finger = 1 + std::rand() % 2;
        const int what = std::rand() % 60;
        if (what < 6) Input::In().touch(finger, TouchPhase::Began, at);
        if (what >= 6 && what < 10) Input::In().touch(finger, TouchPhase::Ended, at);
        if (what == 10) Input::In().touch(finger, TouchPhase::Moved, at);
        if (what == 11) press(KeyBack);
        steps(1);
    }
    // Wins a league match at once.
    void winMatch() {
        tap("ButtonEnter");
        waitFor("scoreNumTxt", 30);
        seconds(4);
        screen<GameLayer>()->delayShowGameOver(true, false);
        waitFor("getBtn");
        seconds(1);
        tap("getBtn");
        waitFor("ButtonMatch");
        seconds(1);
    }
};

}  // namespace

TEST_F(Tutorial, TeachesWhoeverPressesAnything) {
    std::srand(4);
    signInAsGuest();
    waitFor("TutorialWelcom");
    for (int i = 0; i < 300 * Director::stepsPerSecond && screen<TutorialMatch>()->getStep() < LessonStep::HitLong; ++i)
        fumble();
    Input::In().cancelAll();
    restart();
    waitFor("TutorialWelcom");
    for (int i = 0; i < 300 * Director::stepsPerSecond && !see("TutorialOver"); ++i) fumble();
    Input::In().cancelAll();
    seconds(1);
    if (see("TutorialOver")) press(KeyBack);
    waitFor("ButtonMatch");
}

TEST_F(Tutorial, CanBeginWithTheKeyboard) {
    signInAsGuest();
    waitFor("TutorialWelcom");
    seconds(1);
    tap("button");
    seconds(1);  // the first tip, which masks everything else
    const auto step = [this] { return screen<TutorialMatch>()->getStep(); };
    Input::In().key(KeyA + 'D' - 'A', true);
    for (int i = 0; i < 2 * Director::stepsPerSecond && step() != LessonStep::WalkLeft; ++i) steps(1);
    // A button held too early takes effect as soon as it is allowed.
    Input::In().key(KeyA + 'D' - 'A', false);
    Input::In().touch(1, TouchPhase::Began, middleOf("leftBtn"));
    seconds(4);
    EXPECT_EQ(step(), LessonStep::HitShort);
    Input::In().cancelAll();
}

TEST_F(Tutorial, LeadsToTheFirstBetterClothes) {
    signInAsGuest();
    waitFor("TutorialWelcom");
    seconds(1);
    tap("btn");  // skips the match
    waitFor("ButtonMatch");
    seconds(1);
    tap("ButtonMatch");
    seconds(1);
    press(KeyBack);  // does nothing: the player has to agree
    seconds(0.5f);
    tap("buttonGreen");
    waitFor("TextRankpg");
    seconds(1);
    tap("ButtonClose");  // masked
    press(KeyBack);
    for (const char* button : {"ButtonRight", "ButtonLeft"}) {
        tap(button);
        seconds(0.5f);
    }
    EXPECT_GT(middleOf("ButtonEnter").x, 0) << "the last leagues lie in the dark, and nothing leads back";
    winMatch();

    restart();
    waitFor("ButtonMatch");
    seconds(1);
    picture("tutorial-equipment");
    tap("ButtonMatch");  // masked
    seconds(1);
    EXPECT_FALSE(see("TextRankpg"));
    press(KeyBack);  // the hint can be closed
    tap("ButtonMatch");
    waitFor("TextRankpg");
    seconds(1);
    press(KeyBack);
    seconds(1);
    tap("ButtonEquip");
    waitFor("wearBtn");
    seconds(1);
    picture("tutorial-wear");
    tap("wearBtn");
    seconds(1);
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::PlayAgain);
    tap("upgradeBtn");
    seconds(1);
    EXPECT_EQ(balance("CoinsNum"), 450);
    restart();
    waitFor("ButtonMatch");
    seconds(1.5f);
    tap("ButtonMatch");
    waitFor("TextRankpg");
    seconds(1);
    winMatch();
    EXPECT_EQ(TutorialSystem::In().getStep(), TutorialSystem::Finished);

    // Then to the lobby, and only then to the chest that this match has brought.
    seconds(3);
    picture("tutorial-lobby");
    tap("ButtonLobby");
    seconds(3);
    EXPECT_FALSE(see("TipsText"));
    tap("BackBtn");
    waitFor("TipsText");
    picture("tutorial-chest");
}
