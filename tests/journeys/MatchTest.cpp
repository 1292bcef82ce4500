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
    // The current match, or the last one.
    GameLayer& match() {
        if (auto* running = dynamic_cast<GameLayer*>(Director::In().getRunningScene()->getChildren().front().get())) {
            current = running;
        }
        return *current;
    }

    MatchJourney() {
        enterGame();
        startMode(GameMode::League);
    }
    void startMode(GameMode mode) {
        current = startMatch(mode);
        waitSeconds(1);
    }

    // Takes only one picture of each name.
    void pictureOnce(const std::string& name) {
        if (taken.insert(name).second) saveScreenshot("match-" + name);
    }

    RefPtr<GameLayer> current;
    std::set<std::string> taken;
};

constexpr int longestMatch = 15 * 60 * Director::stepsPerSecond;  // steps

}  // namespace

TEST_F(MatchJourney, WonMatchLeadsToTheNextOne) {
    waitSeconds(4);
    EXPECT_EQ(match().rallyState, RallyState::Waiting);
    pictureOnce("serve");
    PlayerControl& me = *match().getPlayer();
    Input::In().touch(1, TouchPhase::Began, middleOf("hitLong"));
    runSteps(1);
    EXPECT_TRUE(me.isBusy()) << "a button answers at once";
    Input::In().touch(1, TouchPhase::Ended, middleOf("hitLong"));
    runSteps(10);
    EXPECT_EQ(me.hitsInRally, 1);

    ScriptedPlayer player(*match().getPlayer(), match());
    for (int step = 0; step < longestMatch && !findVisible("getBtn"); ++step) {
        player.step();
        runSteps(1);
        if (!taken.contains("net")) me.endurance = 0;
        if (match().frozen) tap("propBtn");  // the hint when the player is exhausted for the first time
        if (me.lastHitWasAnySmash && match().getTraceIndex() == 4) pictureOnce("smash");
        if (me.stroke.fault != HitFault::None && match().getTraceIndex() == 12) pictureOnce("net");
        if (match().playerSets == 1 && match().playerPoints == 4) pictureOnce("point");
        if (match().playerSets + match().opponentSets == 2) pictureOnce("over");
    }
    waitSeconds(1);
    pictureOnce("result");
    EXPECT_EQ(match().playerSets, 2);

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
    EXPECT_EQ(match().settings.matchesPlayed, 1);
    pictureOnce("next");
}

// Without any input, the serve is made automatically, and the opponent wins every rally.
TEST_F(MatchJourney, IdlePlayerLosesTheMatch) {
    for (int step = 0; step < longestMatch && !findVisible("getBtn"); ++step) runSteps(1);
    EXPECT_EQ(match().opponentSets, 2);
    EXPECT_EQ(match().playerSets, 0);
}

TEST_F(MatchJourney, EveryModeCanBePlayed) {
    for (const GameMode mode : {GameMode::Training, GameMode::League, GameMode::Tournament, GameMode::WorldCup,
                                GameMode::Cup2022, GameMode::GoldPig, GameMode::Bomb, GameMode::SkinTrial}) {
        SCOPED_TRACE(int(mode));
        startMode(mode);
        ScriptedPlayer player(*match().getPlayer(), match());
        for (int step = 0; step < 12 * Director::stepsPerSecond; ++step) {
            if (match().frameCount > 0) player.step();
            runSteps(1);
        }
        saveScreenshot("mode-" + std::to_string(int(mode)));
    }
}

// The first skill is explained after the shuttle has landed: the machine serves the next one when that is closed.
TEST_F(MatchJourney, ServingMachineWaitsForTheSkillHint) {
    startMode(GameMode::Training);
    const auto goOnUntil = [&](RallyState state) {
        for (int i = 0; i < 10 * Director::stepsPerSecond && match().rallyState != state; ++i) runSteps(1);
        EXPECT_EQ(match().rallyState, state);
    };
    goOnUntil(RallyState::InPlay);
    goOnUntil(RallyState::Landed);
    match().teachSkill();
    waitSeconds(4);
    saveScreenshot("first-skill");
    EXPECT_EQ(match().rallyState, RallyState::Landed);
    goOnUntil(RallyState::InPlay);
}

// Repeated matches leak no nodes.
TEST_F(MatchJourney, RepeatedMatchesLeakNoNodes) {
    int nodes = 0;
    for (int i = 0; i < 3; ++i) {
        startMode(GameMode::League);
        current = nullptr;
        waitSeconds(2);
        if (i > 0) {
            EXPECT_EQ(Node::livingCount(), nodes);
        }
        nodes = Node::livingCount();
        waitSeconds(20);
    }
}

// Three missed shuttles end the run. A retry continues with the remaining time, and ends with it.
TEST_F(MatchJourney, GoldPigEndsAfterThreeFaultsOrAMinute) {
    startMode(GameMode::GoldPig);
    waitSeconds(1);
    saveScreenshot("gold-pig-rules");
    auto& run = dynamic_cast<GoldPigLayer&>(match());
    const auto goOnUntil = [&](const std::function<bool()>& reached, bool faultsCount) {
        for (int i = 0; i < 60 * Director::stepsPerSecond && !reached(); ++i) {
            if (!faultsCount) run.faults = 0;
            runSteps(1);
        }
        EXPECT_TRUE(reached());
    };
    goOnUntil([&] { return run.faults == 3; }, true);
    const int left = run.secondsLeft;
    waitSeconds(3);
    saveScreenshot("gold-pig-lost");
    EXPECT_TRUE(findVisible("GoldPigPanel"));
    waitFor("rewardPanel");
    EXPECT_FALSE(findVisible("GoldPigPanel")) << "behind the result";
    EXPECT_EQ(run.secondsLeft, left);

    run.gameUI->getChildren().back()->removeFromParent();  // the result
    run.retryGoldPig();
    waitSeconds(4);
    EXPECT_EQ(run.secondsLeft, left);
    goOnUntil([&] { return run.secondsLeft == 4; }, false);
    dynamic_cast<GoldPigUI&>(*run.gameUI).setComboMode(true);
    runSteps(10);
    saveScreenshot("gold-pig-last-seconds");
    run.secondsLeft = 30;
    goOnUntil([&] { return run.getBombPosition().x > 0; }, false);
    run.secondsLeft = 1;
    waitSeconds(1.5f);
    saveScreenshot("gold-pig-over");
    EXPECT_EQ(run.secondsLeft, 0);
    EXPECT_LT(run.getBombPosition().x, 0) << "nothing hangs in the air";
}
