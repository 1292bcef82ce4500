/*
 * Lets computer opponents play in a match that is advanced step by step, and checks what they hit,
 * where they run and how strong they are. The fixture loads the database and the config tables
 * once, and start() then builds a new match with a human on the left and the computer on the
 * right. Most tests give the computer a shuttle with playLob() or a serve, advance with
 * stepsToHit(), and read the last record in match->hits. Where the shot itself matters,
 * FixedShotStrategy replaces the computer's own choice. The comparison of ranks runs separate
 * trials instead.
 */
#include <gtest/gtest.h>

#include <typeinfo>

#include "core/JsonConfig.h"
#include "economy/GameDataBaseManager.h"
#include "kit/Files.h"
#include "simulation/ai/AIControl.h"
#include "simulation/ai/AIStyles.h"
#include "simulation/control/PlayerControlFactory.h"
#include "tests/game/HeadlessMatch.h"
#include "tests/game/Trial.h"
#include "tests/support/Paths.h"

namespace {

class Opponents : public testing::Test {
protected:
    static void SetUpTestSuite() {
        // The package root and search paths come first, since the database is looked up through
        // them.
        Files::setPackageRoot(packageFile());
        Files::setSearchPaths({"Riruvudur", "ResourcesV300"});
        ASSERT_TRUE(GameDataBaseManager::getInstance()->openDataBaseWithFullPath(Files::fullPath("riruvudur.db")));
        JsonConfig::initParams();
    }

    void start(const MatchSettings& settings, CharacterData* character,
               PlayerControlType type = PlayerControlType::Computer) {
        // A fixed seed makes the random choices the same in each run, so the limits on steps and
        // positions below can be narrow.
        std::srand(1);
        match = std::make_unique<HeadlessMatch>(settings);
        left = PlayerControlFactory::getPlayerControl(PlayerControlType::Human, LeftSide, makeCharacter(), *match);
        const auto right = PlayerControlFactory::getPlayerControl(type, RightSide, character, *match);
        // The factory returns the general type. The cast is valid only for types that create an
        // AIControl, so start() must not be called with PlayerControlType::Human.
        computer = static_cast<AIControl*>(right.get());
        left->setPosition({218, playerGround});
        computer->setPosition({868, playerGround});
        match->setPlayers(left, computer);
    }
    // Steps until a player hits the shuttle or the rally ends.
    int stepsToHit(int maxSteps = 1000) {
        // Taken before the first step, so a shot that playLob() has just recorded doesn't count as
        // the awaited hit.
        const size_t before = match->hits.size();
        int steps = 0;
        // The limit stops a match in which nothing happens any more; the caller then gets maxSteps
        // back.
        while (steps < maxSteps && match->hits.size() == before && match->rallyState != RallyState::Landed) {
            match->step();
            ++steps;
        }
        return steps;
    }
    // The left player hits a slow shot into the court.
    void playLob(float distance) {
        match->playFlight(*left, {{268, 375}});
        match->hitBirdie(*left, distance, ActType::LongHit, l_highHit2_easy);
    }

    // The players refer to the match. Members are destroyed in reverse order, so the match has to
    // be declared before them to outlive them.
    std::unique_ptr<HeadlessMatch> match;
    RefPtr<PlayerControl> left;
    RefPtr<AIControl> computer;
};

// A strategy that always chooses the same shot.
class FixedShotStrategy : public AIStrategy {
public:
    FixedShotStrategy(AIControl& computer, const AIShot& shot) : AIStrategy(computer), shot(shot) {}

private:
    // Ignores the shot that is proposed to it.
    AIShot chooseShot(const AIShot&) const override { return shot; }
    std::span<const Place> places() const override {
        // Static, because the returned span only points to the array and would otherwise outlive
        // it.
        static constexpr Place middle[] = {{29, 300, 1}};
        return middle;
    }
    const AIShot shot;
};

}  // namespace

TEST_F(Opponents, GetHarderWithTheRank) {
    std::vector<TrialResult> results;
    // All trials run before the first check, so a failure shows the table with the three ranks
    // side by side.
    for (const int rank : {1, 6, 11}) results.push_back(playTrial(rank, 200));
    const std::string table = describe(results);
    for (const TrialResult& result : results) EXPECT_TRUE(result.isSound()) << table;
    EXPECT_GT(results[0].playerShare(), 65) << table;
    // Between these ranks the player's share must drop by more than 10: from 70 to 55 passes, from
    // 70 to 62 doesn't. The last limit keeps the strongest opponent beatable.
    EXPECT_GT(results[0].playerShare(), results[1].playerShare() + 10) << table;
    EXPECT_GT(results[1].playerShare(), results[2].playerShare() + 10) << table;
    EXPECT_GT(results[2].playerShare(), 5) << table;
}

TEST_F(Opponents, PlayTheChosenShot) {
    // Relies on the order of the enum: lines below faultSkip are really hit, and from faultSkip on
    // the opponent lets the shuttle fall.
    for (int line = l_lowHit1_hard; line <= faultSmash; ++line) {
        if (line == l_middleSmash || line == faultHitNotPass) continue;  // never chosen by a strategy
        for (const float distance : {100.0f, 450.0f}) {
            SCOPED_TRACE(testing::Message() << line << " to " << distance);
            start({.matchesPlayed = 7}, makeCharacter());
            // Has to follow start(), which creates the computer anew for each case.
            computer->setStrategy(std::make_unique<FixedShotStrategy>(*computer, AIShot{HitLineType(line), distance}));
            playLob(300);
            stepsToHit();
            const HeadlessMatch::HitRecord hit = match->hits.back();
            // If the computer doesn't return the lob, the last record is the lob itself, by the
            // left player.
            EXPECT_EQ(hit.side, line < faultSkip ? RightSide : LeftSide);
            if (hit.side == LeftSide) continue;
            EXPECT_TRUE(hit.inReach);
            // A jump smash is accepted in place of the chosen line.
            EXPECT_TRUE(hit.line == line || line == l_hightSmash) << hit.line;
            // Compares a number with a condition: one smash if it was the chosen shot, otherwise
            // none.
            EXPECT_EQ(computer->smashCount, line == l_hightSmash);
        }
    }
}

TEST_F(Opponents, PlayPerfectHitsAndDrives) {
    // The third value of a shot asks for a perfect hit, the fourth for a drive.
    for (const auto& [shot, quality] : {std::pair(AIShot{l_highHit2_easy, 520, true, false}, BallQuality::Perfect),
                                        {AIShot{l_lowHit2_easy, 480, false, true}, BallQuality::Drive}}) {
        SCOPED_TRACE(int(quality));
        start({.matchesPlayed = 7}, makeCharacter());
        computer->setStrategy(std::make_unique<FixedShotStrategy>(*computer, shot));
        playLob(300);
        stepsToHit();
        EXPECT_EQ(match->hits.back().line, shot.line);
        EXPECT_EQ(computer->stroke.quality, quality);
    }
}

// Also opponents who can't reach the place where they want to serve.
TEST_F(Opponents, ServeOnce) {
    // At speed 5 the opponent walks to his place and serves within 150 steps. At speed 0 he never
    // gets there, and must serve from where he stands after about 300 steps instead of blocking
    // the match.
    for (const auto& [speed, from, to] : {std::tuple(5.0f, 65, 150), {0.0f, 300, 310}}) {
        SCOPED_TRACE(testing::Message() << "speed " << speed);
        start({.matchesPlayed = 7}, makeCharacter(20, 40, speed));
        match->roundStartInit(*computer);
        const int steps = stepsToHit();
        EXPECT_TRUE(steps >= from && steps <= to) << steps;
        ASSERT_EQ(match->hits.size(), 1);
        // 320 steps are longer than the longest wait for a serve, so a second serve in the same
        // rally would show up.
        for (int i = 0; i < 320 && match->rallies == 0; ++i) match->step();
        EXPECT_EQ(match->hits.size(), 1);
    }
}

TEST_F(Opponents, StyleFollowsStrategyNameAndExperience) {
    const struct {
        const char* name;
        int matchesPlayed;
        // References, because type_info can't be copied.
        const std::type_info &style, &afterRetry;
    } cases[] = {
        {"hard", 7, typeid(AIStrategyOriginal), typeid(AIStrategyEasy)},
        {"hard", 6, typeid(AIStrategyFirstGame), typeid(AIStrategyEasy)},
        {"gradeOne", 7, typeid(AIStrategyGrade), typeid(AIStrategyGrade)},
        {"firstGame", 7, typeid(AIStrategyFirstGame), typeid(AIStrategyFirstGame)},
        {"", 7, typeid(AIStrategyNormal), typeid(AIStrategyEasy)},
        {"unknown", 7, typeid(AIStrategyNormal), typeid(AIStrategyEasy)},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(testing::Message() << expected.name << " after " << expected.matchesPlayed << " matches");
        const auto character = makeCharacter();
        // Must be set before start(), which creates the computer from this character.
        character->strategy.strategyName = expected.name;
        start({.matchesPlayed = expected.matchesPlayed}, character);
        // typeid of a reference to a polymorphic object gives the real class, so a derived style
        // wouldn't pass for its base.
        EXPECT_TRUE(typeid(computer->getStrategy()) == expected.style);
        match->strategies.setRetryAIStrategy();
        EXPECT_TRUE(typeid(computer->getStrategy()) == expected.afterRetry);
    }
}

// The opponent of the tutorial serves to the player, runs to his shots, and never returns one.
TEST_F(Opponents, TutorialOpponentFollowsTheLesson) {
    const struct {
        LessonStep step, next;
        // Distances from the centre of the court.
        float servesFrom, runsTo;
    } cases[] = {{LessonStep::HitShort, LessonStep::HitLong, 400, 220},
                 {LessonStep::HitLong, LessonStep::Smash, 100, 270},
                 {LessonStep::Smash, LessonStep::WinPoint, 300, 400},
                 {LessonStep::WinPoint, LessonStep::Over, 300, 400}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(int(expected.step));
        // Each case gets its own lesson, because playing the shot moves it on to the next step.
        FakeLesson lesson;
        lesson.step = expected.step;
        const auto character = make<CharacterData>();
        character->initTutorialAI();
        start({.lesson = &lesson}, character, PlayerControlType::TutorialComputer);
        match->roundStartInit(*computer);
        EXPECT_LT(stepsToHit(), 150);
        ASSERT_EQ(match->hits.size(), 1);
        EXPECT_NEAR(computer->getPosition().x - courtCentre(), expected.servesFrom, 1);

        // The first lesson asks for a short shot, the others get a long one. It is also what
        // completes the lesson.
        playLob(expected.step == LessonStep::HitShort ? 80 : 500);
        EXPECT_LT(stepsToHit(), 200);
        // The last record is still the player's lob, so the opponent didn't return it.
        EXPECT_EQ(match->hits.back().side, LeftSide);
        EXPECT_NEAR(computer->getPosition().x - courtCentre(), expected.runsTo, 1);
        EXPECT_EQ(lesson.step, expected.next);
    }
}
