/*
 * Plays matches with a scripted player or without input, and checks scores, results and the way
 * from one match to the next. The fixture enters the game and starts a league match before each
 * test body; tests of other modes then start their own. Scenes are replaced along the way, so
 * tests ask the fixture for the current match. Loops that wait for a state have a limit in steps,
 * which keeps a stuck match from blocking the run.
 */
#include "economy/league/League2021Layer.h"
#include "engine/loop/Director.h"
#include "engine/loop/Input.h"
#include "match/GoldPigLayer.h"
#include "match/hud/GoldPigUI.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/journeys/WholeGame.h"

namespace {

class MatchJourney : public WholeGame {
protected:
    // The running match, or the last one.
    GameLayer& match() {
        // When the first child of the running scene is no match, the cast gives null and lastMatch
        // stays as it was, so scores can still be read after the match has left the screen. At
        // least one match must have been started before, and the scene needs a child.
        if (auto* running = dynamic_cast<GameLayer*>(Director::In().getRunningScene()->getChildren().front().get())) {
            lastMatch = running;
        }
        return *lastMatch;
    }

    MatchJourney() {
        enterGame();
        startMode(GameMode::League);
    }
    void startMode(GameMode mode) {
        lastMatch = startMatch(mode);
        waitSeconds(1);
    }

    // Saves only the first screenshot of each name.
    void saveScreenshotOnce(const std::string& name) {
        // insert tells whether the name is new. The conditions in the step loops hold for many
        // steps, and this keeps them to one picture each.
        if (savedScreenshots.insert(name).second) saveScreenshot("match-" + name);
    }

    RefPtr<GameLayer> lastMatch;
    std::set<std::string> savedScreenshots;
};

constexpr int longestMatch = 15 * 60 * Director::stepsPerSecond;  // steps

}  // namespace

TEST_F(MatchJourney, WonMatchLeadsToTheNextOne) {
    waitSeconds(4);
    EXPECT_EQ(match().rallyState, RallyState::Waiting);
    saveScreenshotOnce("serve");
    PlayerControl& self = *match().getPlayer();
    // One stroke is made by hand before the script takes over, with a single step between press
    // and release to show that the button acts at once.
    Input::In().touch(1, TouchPhase::Began, middleOf("hitLong"));
    runSteps(1);
    EXPECT_TRUE(self.isBusy()) << "the button must start the stroke in the same step";
    Input::In().touch(1, TouchPhase::Ended, middleOf("hitLong"));
    runSteps(10);
    EXPECT_EQ(self.hitsInRally, 1);

    ScriptedPlayer player(*match().getPlayer(), match());
    for (int step = 0; step < longestMatch && !findVisible("getBtn"); ++step) {
        // The script acts first, then the game advances, and the conditions below look at the
        // state after that step.
        player.step();
        runSteps(1);
        // Endurance is held at 0 until the picture of a fault exists. From then on the name is in
        // the set and the player keeps its strength.
        if (!savedScreenshots.contains("net")) self.endurance = 0;
        if (match().frozen) tap("propBtn");  // the hint when the player is exhausted for the first time
        // The index on the shuttle's path selects a moment shortly after the hit, when the shuttle
        // is in flight.
        if (self.lastHitWasAnySmash && match().getTraceIndex() == 4) saveScreenshotOnce("smash");
        if (self.stroke.fault != HitFault::None && match().getTraceIndex() == 12) saveScreenshotOnce("net");
        if (match().playerSets == 1 && match().playerPoints == 4) saveScreenshotOnce("point");
        if (match().playerSets + match().opponentSets == 2) saveScreenshotOnce("over");
    }
    waitSeconds(1);
    saveScreenshotOnce("result");
    EXPECT_EQ(match().playerSets, 2);

    // Used for its address alone. lastMatch keeps this match alive until match() finds the next
    // one, so the two can't have the same address in the comparison below.
    const GameLayer* const finished = &match();
    tap("getBtn");
    waitFor("ButtonMatch");
    waitSeconds(1);
    tap("ButtonMatch");
    waitSeconds(1);
    tap("buttonGreen");  // agrees to the terms
    waitFor("TextRankpg");
    waitSeconds(1);
    saveScreenshot("leagues");
    tap("ButtonEnter");
    waitFor("playerNameTxt");
    waitSeconds(3);
    saveScreenshot("match-search");
    waitFor("scoreNumTxt");
    waitSeconds(5);
    EXPECT_NE(&match(), finished);
    EXPECT_EQ(League2021Layer::getTotalCup(), League2021Layer::getTrophyCnt(true));
    // The new match must already know of the one just finished.
    EXPECT_EQ(match().settings.matchesPlayed, 1);
    saveScreenshotOnce("next");
}

// Without any input, the player serves automatically, and loses both sets.
TEST_F(MatchJourney, IdlePlayerLosesTheMatch) {
    for (int step = 0; step < longestMatch && !findVisible("getBtn"); ++step) runSteps(1);
    EXPECT_EQ(match().opponentSets, 2);
    EXPECT_EQ(match().playerSets, 0);
}

TEST_F(MatchJourney, EveryOfflineModeCanBePlayed) {
    for (const GameMode mode : {GameMode::Training, GameMode::League, GameMode::Tournament, GameMode::WorldCup,
                                GameMode::Cup2022, GameMode::GoldPig, GameMode::Bomb, GameMode::SkinTrial}) {
        // Adds the number of the mode to failures in this round, as the steps are the same for all
        // modes.
        SCOPED_TRACE(int(mode));
        startMode(mode);
        ScriptedPlayer player(*match().getPlayer(), match());
        for (int step = 0; step < 12 * Director::stepsPerSecond; ++step) {
            // The script waits until the match has counted its first frame.
            if (match().frameCount > 0) player.step();
            runSteps(1);
        }
        saveScreenshot("mode-" + std::to_string(int(mode)));
    }
}

// The hint about the first skill opens after a landing. The machine serves again when it is closed.
TEST_F(MatchJourney, ServingMachineWaitsForTheSkillHint) {
    startMode(GameMode::Training);
    const auto stepUntil = [&](RallyState state) {
        for (int i = 0; i < 10 * Director::stepsPerSecond && match().rallyState != state; ++i) runSteps(1);
        EXPECT_EQ(match().rallyState, state);
    };
    // Passing through InPlay first makes sure that the landing awaited next belongs to a new
    // rally.
    stepUntil(RallyState::InPlay);
    stepUntil(RallyState::Landed);
    match().teachSkill();
    waitSeconds(4);
    saveScreenshot("first-skill");
    EXPECT_EQ(match().rallyState, RallyState::Landed);
    // Nothing taps the hint, so the machine must get to its next serve without input, within ten
    // seconds.
    stepUntil(RallyState::InPlay);
}

TEST_F(MatchJourney, RepeatedMatchesLeakNoNodes) {
    int nodes = 0;
    for (int i = 0; i < 3; ++i) {
        startMode(GameMode::League);
        // Drops the fixture's reference, which would otherwise keep the match and its nodes alive
        // beyond their time on screen.
        lastMatch = nullptr;
        waitSeconds(2);
        // The first round only provides a number to compare with, since it may create nodes that
        // are kept for later. The following rounds are counted at the same moment after their
        // start and must equal the round before.
        if (i > 0) {
            EXPECT_EQ(Node::livingCount(), nodes);
        }
        nodes = Node::livingCount();
        waitSeconds(20);
    }
}

// A retry continues with the remaining time.
TEST_F(MatchJourney, GoldPigEndsAfterThreeFaultsOrAMinute) {
    startMode(GameMode::GoldPig);
    waitSeconds(1);
    saveScreenshot("gold-pig-rules");
    auto& goldPig = dynamic_cast<GoldPigLayer&>(match());
    const auto stepUntil = [&](const std::function<bool()>& reached, bool faultsCount) {
        for (int i = 0; i < 60 * Director::stepsPerSecond && !reached(); ++i) {
            // Clearing the faults before each step keeps three of them from ending the game while
            // the test waits for the clock or the bomb.
            if (!faultsCount) goldPig.faults = 0;
            runSteps(1);
        }
        EXPECT_TRUE(reached());
    };
    stepUntil([&] { return goldPig.faults == 3; }, true);
    // Taken at the third fault. The clock must stand still from here through both panels until the
    // retry.
    const int left = goldPig.secondsLeft;
    waitSeconds(3);
    saveScreenshot("gold-pig-lost");
    EXPECT_TRUE(findVisible("GoldPigPanel"));
    waitFor("rewardPanel");
    EXPECT_FALSE(findVisible("GoldPigPanel")) << "the lost panel must close before the result opens";
    EXPECT_EQ(goldPig.secondsLeft, left);

    // Opened last, so it is the last child. The retry goes on in the same layer, which keeps the
    // goldPig reference usable.
    goldPig.gameUI->getChildren().back()->removeFromParent();  // the result screen
    goldPig.retryGoldPig();
    waitSeconds(4);
    // Four seconds after the retry the countdown hasn't resumed yet, so no time is lost to the
    // restart.
    EXPECT_EQ(goldPig.secondsLeft, left);
    stepUntil([&] { return goldPig.secondsLeft == 4; }, false);
    dynamic_cast<GoldPigUI&>(*goldPig.gameUI).setComboMode(true);
    runSteps(10);
    saveScreenshot("gold-pig-last-seconds");
    // Puts time back on the clock so that a bomb can appear. An x above 0 means it is in view.
    goldPig.secondsLeft = 30;
    stepUntil([&] { return goldPig.getBombPosition().x > 0; }, false);
    // Lets the time run out while the bomb is still there; one and a half seconds cover the last
    // tick.
    goldPig.secondsLeft = 1;
    waitSeconds(1.5f);
    saveScreenshot("gold-pig-over");
    EXPECT_EQ(goldPig.secondsLeft, 0);
    EXPECT_LT(goldPig.getBombPosition().x, 0) << "the bomb must disappear at the end";
}
