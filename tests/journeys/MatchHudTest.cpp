/*
 * Plays matches through their on-screen controls and keys, and checks how the player, the shuttle,
 * the pause menu and the result screens respond. The fixture keeps the started match and its
 * interface, so tests can read and set their state directly, such as scores or endurance, to reach
 * a situation quickly. Input is followed by steps, because positions and counters change only
 * while the game is stepped.
 */
#include <algorithm>
#include <filesystem>

#include "NetSystem/connection/NetRequestAnim_singleton.h"
#include "app/GameApplication.h"
#include "engine/loop/Director.h"
#include "engine/loop/Events.h"
#include "engine/loop/Input.h"
#include "engine/sound/Sound.h"
#include "match/GoldPigLayer.h"
#include "match/hud/GameModeAni.h"
#include "match/hud/GameUI.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/journeys/Journey.h"
#include "ui/base/LoadEffect.h"
#include "ui/dialogs/PopUpLayerNew.h"

namespace {

constexpr int letterA = KeyA;
// Key codes of letters are taken to be consecutive: 'J' - 'A' is 9, so this is KeyA + 9.
constexpr int letterJ = KeyA + 'J' - 'A';

class MatchHud : public Journey {
protected:
    // Replaces both match and hud, so a reference into an earlier match must be fetched again. A
    // test that wants to act before the rally begins passes a shorter wait.
    void start(GameMode mode, float seconds = 4) {
        match = startMatch(mode);
        hud = match->gameUI;
        waitSeconds(seconds);
    }
    // Lets the opponent win the set.
    void loseSet() {
        // The score is put back to 0:4 before each step, so points won by the player don't add up.
        // The limit of 60 seconds of game time keeps the loop from running forever.
        for (int i = 0; i < 60 * Director::stepsPerSecond && match->opponentSets == 0; ++i) {
            match->playerPoints = 0;
            match->opponentPoints = 4;
            runSteps(1);
        }
    }
    // The named node only supplies the point to touch. The id tells the fingers apart, so a finger
    // can begin on one control and end on another.
    void finger(int id, TouchPhase phase, const std::string& name) { Input::In().touch(id, phase, middleOf(name)); }

    RefPtr<GameLayer> match;
    RefPtr<GameUI> hud;
};

}  // namespace

TEST_F(MatchHud, LatestTouchSetsTheDirection) {
    start(GameMode::Training);
    const PlayerControl& player = *match->getPlayer();
    using enum TouchPhase;
    // The rows are one sequence, not separate cases: a finger stays down until its row with Ended
    // or Cancelled. In the third row, for example, finger 1 leaves the left button and the
    // direction becomes 1, because finger 2 still holds the right one.
    struct {
        int finger;
        TouchPhase phase;
        const char* at;
        int direction;
    } const gestures[] = {
        {1, Began, "leftBtn", -1},    {2, Began, "rightBtn", 1},
        {1, Ended, "leftBtn", 1},     {2, Moved, "eduNodeLeft", 1},  // beside the buttons: keeps the direction
        {2, Moved, "leftBtn", -1},    {2, Ended, "eduNodeLeft", 0},
        {1, Began, "pauseBtn", 0},    {1, Moved, "rightBtn", 0},  // still belongs to the pause button
        {1, Ended, "rightBtn", 0},    {1, Began, "leftBtn", -1},
        {1, Cancelled, "leftBtn", 0},  // lifted outside the window
    };
    for (const auto& [id, phase, at, direction] : gestures) {
        finger(id, phase, at);
        const float before = player.getPosition().x;
        runSteps(1);
        const float moved = player.getPosition().x - before;
        // The difference of the two comparisons is the sign of the movement: -3 gives 0 - 1 = -1,
        // and standing still gives 0.
        EXPECT_EQ((moved > 0) - (moved < 0), direction) << "finger " << id << " at " << at;
    }
}

TEST_F(MatchHud, LiftedFingersReleaseTheButton) {
    start(GameMode::Training);
    const PlayerControl& player = *match->getPlayer();
    using enum TouchPhase;
    finger(1, Began, "leftBtn");
    finger(2, Began, "hitLong");
    finger(3, Began, "hitLong");
    runSteps(1);
    EXPECT_TRUE(player.isBusy());
    // Finger 1 ends over a button it didn't begin on, and two fingers share hitLong. Each control
    // must still be released, or the player would stay busy.
    for (const int id : {1, 2, 3}) finger(id, Ended, "hitLong");
    waitSeconds(2);
    EXPECT_FALSE(player.isBusy());
}

// A held direction takes effect when the rally starts. A stroke pressed before that is ignored.
TEST_F(MatchHud, StrokeBeforeTheRallyIsIgnored) {
    std::string sounds;
    Sound::In().onStart = [&sounds](const std::string& name) {
        // The stem drops folder and extension, so "sounds/button.mp3" becomes "button". Footsteps
        // are left out so that walking doesn't change the expected list.
        const std::string sound = std::filesystem::path(name).stem();
        if (!sound.starts_with("footstep")) sounds += sound + ' ';
    };
    // The listener is set before this call so that it hears the opening sounds too. After two
    // seconds the rally hasn't started, so the inputs below come early.
    start(GameMode::League, 2);
    const float before = match->getPlayer()->getPosition().x;
    pressKey(letterJ);
    finger(1, TouchPhase::Began, "leftBtn");
    waitSeconds(3);
    finger(1, TouchPhase::Ended, "leftBtn");
    EXPECT_LT(match->getPlayer()->getPosition().x, before);
    EXPECT_EQ(sounds, "startver1 Set levelup2 ") << "a stroke pressed before the rally must not serve";

    tap("hitLong");
    // Steps until the shuttle lands, at most ten seconds, so that the list holds the sounds of the
    // complete rally.
    for (int i = 0; i < 10 * Director::stepsPerSecond && match->rallyState != RallyState::Landed; ++i) runSteps(1);
    EXPECT_EQ(sounds, "startver1 Set levelup2 HitM HitR Crowd-Boo ");
    // The listener refers to a local string, so it must be removed before the test returns.
    Sound::In().onStart = nullptr;
}

TEST_F(MatchHud, PauseStopsTheShuttle) {
    start(GameMode::Training);
    while (match->getTracePoint().size() < 2 || match->getTraceIndex() != 10) runSteps(1);
    // The loop above stops when the shuttle is at index 10 of its path. It is in flight, so a
    // match that went on would change its position.
    tap("pauseBtn");
    pressKey(KeyBack);  // ignored while the menu opens
    waitSeconds(1);
    ASSERT_TRUE(Director::In().isPaused());
    saveScreenshot("pause");
    const Vec2 birdie = match->getBirdiePosition();
    // Neither the key nor the button may act during the pause, nor be remembered: the player must
    // not be busy after the match resumes.
    pressKey(letterJ);
    tap("hitLong");
    waitSeconds(1);
    EXPECT_EQ(match->getBirdiePosition(), birdie);

    const float x = match->getPlayer()->getPosition().x;
    Input::In().key(letterA, true);  // held until the match resumes
    pressKey(KeyBack);
    EXPECT_FALSE(Director::In().isPaused());
    EXPECT_FALSE(match->getPlayer()->isBusy());
    // The shuttle may already be flying again, so its position is compared with a tolerance of 40
    // units.
    EXPECT_LT(match->getBirdiePosition().distance(birdie), 40);
    runSteps(10);
    Input::In().key(letterA, false);
    EXPECT_LT(match->getPlayer()->getPosition().x, x - 10);
}

TEST_F(MatchHud, ShuttleStopsDuringARequest) {
    start(GameMode::Training);
    while (match->getTracePoint().size() < 2 || match->getTraceIndex() != 10) runSteps(1);
    const Vec2 before = match->getBirdiePosition();
    {
        // The match stands still as long as this object lives. The end of the block destroys it,
        // and the shuttle must then move on.
        const RequestAnim waiting = RequestAnim::start();
        waitSeconds(1);
        EXPECT_EQ(match->getBirdiePosition(), before);
    }
    runSteps(2);
    EXPECT_NE(match->getBirdiePosition(), before);
}

TEST_F(MatchHud, QuittingATrainingIsNoDefeat) {
    start(GameMode::Training);
    // Both notices arrive before the next step. Leaving the pause once must be enough for the two
    // of them.
    for (int i = 0; i < 2; ++i) Events::notifications().dispatch("AdShowed");
    waitSeconds(0.5f);
    ASSERT_TRUE(Director::In().isPaused());
    tap("quit");
    EXPECT_FALSE(Director::In().isPaused()) << "a second interstitial must not pause the match again";
    // No result is shown here, whereas quitting a league match opens this panel.
    EXPECT_FALSE(findVisible("rewardPanel"));
    waitSeconds(1);
    EXPECT_FALSE(findVisible("btnPanel"));
}

TEST_F(MatchHud, MatchPausesBehindADialog) {
    start(GameMode::League);
    const RefPtr<Node> question = openPopUp(PopUpLayerNew::create("?", "?"));
    // This counter tells whether the match itself advances, while the game around it keeps
    // stepping for the dialog.
    const int frame = match->frameCount;
    waitSeconds(1);
    EXPECT_EQ(match->frameCount, frame);
    // Removing the dialog is enough to let the match continue; there is no separate call to resume
    // it.
    question->removeFromParent();
    runSteps(1);
    EXPECT_GT(match->frameCount, frame);

    start(GameMode::GoldPig);
    auto& goldPig = dynamic_cast<GoldPigLayer&>(*match);
    const int left = goldPig.secondsLeft;
    openPopUp(PopUpLayerNew::create("?", "?"));
    // Three seconds are longer than one tick of the countdown, so a clock that still ran would be
    // noticed.
    waitSeconds(3);
    EXPECT_EQ(goldPig.secondsLeft, left) << "the countdown must stop behind the dialog";
}

// For screenshots without controls.
TEST_F(MatchHud, HideUITogglesAllControls) {
    start(GameMode::League);
    // The first call hides the controls and the second one, below, brings them back.
    hud->hideUI();
    for (const char* name : {"ScorePanel", "hitLong", "leftBtn", "eduNodeRight"})
        EXPECT_FALSE(findVisible(name)) << name;
    hud->hideUI();
    EXPECT_TRUE(findVisible("ScorePanel") && findVisible("hitLong") && findVisible("leftBtn"));
}

TEST_F(MatchHud, MatchPointIsAnnouncedAfterAnOut) {
    start(GameMode::League);
    hud->outAnimation();
    // Requested right after the announcement of the out, so the two must be shown in turn without
    // the second being lost.
    hud->pointsAnimation({4, 1}, Stake::Match);
    waitSeconds(0.5f);
    saveScreenshot("out");
    pressKey(KeyBack);
    waitSeconds(1.5f);
    EXPECT_EQ(text("setTitleTxt"), "赛点");
    saveScreenshot("hud-match-point");
    EXPECT_FALSE(Director::In().isPaused()) << "the back key must not pause a match";
}

TEST_F(MatchHud, QuittingALeagueMatchLosesIt) {
    start(GameMode::League);
    // A set won by the player must not turn the quit into a victory.
    match->playerSets = 1;
    // Brings up the pause with its quit button, without a tap on the pause button.
    Events::notifications().dispatch("AdShowed");
    waitSeconds(0.5f);
    tap("quit");
    waitSeconds(1);
    EXPECT_TRUE(findVisible("rewardPanel")) << "quitting must count as a defeat";
    Events::notifications().dispatch("AdShowed");
    waitSeconds(1);
    EXPECT_FALSE(Director::In().isPaused()) << "an interstitial must not pause the result screen";
}

TEST_F(MatchHud, FirstDrinkHintPausesTheMatch) {
    start(GameMode::League);
    // No endurance but drinks in stock is the state in which the hint opens. RetryResetsTheMatch
    // sets the drinks to 0 to avoid it.
    match->getPlayer()->endurance = 0;
    hud->setDrinks(10);
    hud->pointsAnimation({4, 1}, Stake::Set);
    match->showPropTips();
    waitSeconds(3);
    saveScreenshot("first-drink");
    EXPECT_FALSE(findVisible("setTitleTxt")) << "the announcement must wait for the hint";
    const int frame = match->frameCount;
    // A tap on another control must neither close the hint nor advance the match; propBtn does
    // both below.
    tap("leftBtn");
    EXPECT_EQ(match->frameCount, frame);
    tap("propBtn");
    EXPECT_TRUE(findVisible("setTitleTxt")) << "the announcement must show after the hint";
    EXPECT_GT(match->frameCount, frame);
    EXPECT_GE(match->getPlayer()->endurance, 30);
    EXPECT_EQ(text("propNumText"), "x9");
    // Closing the hint used one of ten drinks. Twelve taps are three more than the nine left, so
    // the count must stop at 0.
    for (int i = 0; i < 12; ++i) tap("propBtn");
    EXPECT_EQ(text("propNumText"), "x0");
}

TEST_F(MatchHud, ResultWaitsForTheSkillHint) {
    start(GameMode::Bomb);
    loseSet();
    // The set is already lost and the result is due, but the hint comes first. Nothing is tapped
    // afterwards, so the panel has to open without help.
    match->teachSkill();
    waitSeconds(4);
    EXPECT_FALSE(findVisible("rewardPanel"));
    waitFor("rewardPanel");
}

TEST_F(MatchHud, DefeatOffersARetry) {
    start(GameMode::WorldCup);
    loseSet();
    waitFor("propText1");
    waitSeconds(3);
    saveScreenshot("try-again");
    // The button to decline comes later than the offer itself: it is still absent here, and waited
    // for below.
    EXPECT_FALSE(findVisible("CloseBtn"));
    EXPECT_EQ(text("propText1"), "速度 +20%");
    const float x = match->getPlayer()->getPosition().x;
    Input::In().key(KeyA + 'D' - 'A', true);
    waitSeconds(0.5f);
    EXPECT_EQ(match->getPlayer()->getPosition().x, x) << "keys must be ignored during the offer";
    waitFor("CloseBtn", 3);
    waitSeconds(0.5f);
    tap("CloseBtn");
    waitSeconds(1);
    EXPECT_TRUE(findVisible("rewardPanel"));
}

TEST_F(MatchHud, RetryResetsTheMatch) {
    start(GameMode::WorldCup);
    hud->setDrinks(0);  // otherwise the hint about drinks pauses the match
    PlayerControl& player = *match->getPlayer();
    player.endurance = 0;
    loseSet();
    // Emptied again after the set was played, so the full value checked below has to come from the
    // retry.
    player.endurance = 0;
    waitSeconds(1);
    match->boosterRestartRound();
    waitSeconds(6);
    saveScreenshot("second-try");
    EXPECT_EQ(player.endurance, player.maxEndurance);
    EXPECT_EQ(match->opponentSets, 0);
    // The lost set is taken back, but the score reads 0:3 rather than 0:0.
    EXPECT_EQ(text("scoreNumTxt"), "0:3");
    EXPECT_EQ(dynamic_cast<LoadEffect&>(*findVisible("crowd")->getChildren().front()).getCurAnimation(), "Quiet_Loop");
}

TEST_F(MatchHud, VersusScreenLeadsToTheMatch) {
    for (const GameMode mode : {GameMode::WorldCup, GameMode::SkinTrial}) {
        const std::string name = "versus-" + std::to_string(int(mode));
        startMatch(mode);
        // The versus screen takes the place of the match just started. It has to lead to a match
        // by itself, since the test merely waits for its controls.
        Director::In().replaceScene(createScene(GameModeAni::create()));
        waitSeconds(2.5f);
        saveScreenshot(name + "-1");
        // The back key must not keep this screen from going on to the match.
        pressKey(KeyBack);
        waitSeconds(2);
        saveScreenshot(name + "-2");
        waitFor("btnPanel");
    }
}

TEST_F(MatchHud, ControlsFitEveryWindow) {
    const char* const controls[] = {"leftBtn",  "rightBtn",   "propBtn",     "hitShort",    "hitLong",
                                    "smashBtn", "ScorePanel", "eduNodeLeft", "eduNodeRight"};
    // The first window is about 2.19 times as wide as high, the other two have the ratio 4:3 at
    // different sizes. The game is launched again for each, before start fetches the new match.
    for (const Size window : {Size{1400, 640}, Size{1136, 852}, Size{2048, 1536}}) {
        launch(window);
        start(GameMode::League);
        saveScreenshot("hud-" + std::to_string(int(window.width)));
        for (const char* name : controls) {
            const Node* node = waitFor(name);
            const Size size = node->getContentSize();
            // Two opposite corners are converted. Which one is lower or further left may differ,
            // for instance in a mirrored node, so the checks take the minimum and maximum of both.
            const Vec2 from = node->convertToWorldSpace({}), to = node->convertToWorldSpace({size.width, size.height});
            EXPECT_GE(std::min({from.x, from.y, to.x, to.y}), 0) << name;
            EXPECT_LE(std::max(from.x, to.x), m_screenSize.width) << name;
            EXPECT_LE(std::max(from.y, to.y), m_screenSize.height) << name;
        }
    }
}
