/*
 * Checks the rules of a tournament that starts with groups of four and goes on with knockout
 * rounds: who meets whom, how rounds are scored and simulated, which prize is due, and how strong
 * the opponents are. Entrants are known by their index, and entrant 0 is the player. play() runs a
 * tournament round by round, and several tests look at the table of scores it returns.
 */
#include <gtest/gtest.h>

#include "core/JsonConfig.h"
#include "core/RandomCenter.h"
#include "dormant/tournament/TournamentRules.h"

using namespace tournament;

namespace {

Entrants makeEntrants() {
    Entrants all(entrants);
    // Each entrant's rank equals his index, so ties that are broken by rank have a known outcome.
    // The random numbers are set to the same index each time.
    for (int i = 0; i < entrants; ++i) all[size_t(i)].rank = i;
    RandomCenter::In().setInitialedIndex(RandomCenter::tableSize);
    return all;
}

// The player wins the first `wins` matches and loses all others.
Entrants play(int rounds, int wins) {
    Entrants all = makeEntrants();
    for (int round = 0; round < rounds; ++round) {
        // The enemy is looked up before the round is scored, since in the knockout stage he
        // depends on the earlier results. A negative index means that the player is out; the
        // others still play on.
        const int enemy = getEnemy(all, 0, round);
        const Score scores = getScores(round, round < wins, false, round < wins ? Score{2, 0} : Score{1, 2});
        if (enemy >= 0) {
            all[0].scoreRounds[size_t(round)] = scores.player;
            all[size_t(enemy)].scoreRounds[size_t(round)] = scores.opponent;
        }
        // This comes after the player's own scores are entered, because a match that already has a
        // result isn't simulated again.
        simulateRound(all, round);
    }
    return all;
}

}  // namespace

TEST(TournamentRules, BestTwoOfEachGroupEnterTheKnockoutStage) {
    Entrants all = makeEntrants();
    // In each group position 2 leads with 2 points. Positions 0 and 1 tie at 1, and the higher
    // rank puts 1 before 0, hence 2, 1, 0, 3. Group B starts at index 4, so its first is 6 and its
    // second 5.
    const int points[] = {1, 1, 2, 0};
    for (int i = 0; i < entrants; ++i) all[size_t(i)].scoreRounds[0] = points[i % groupSize];
    EXPECT_EQ(rankGroup(all, 0), (std::array{2, 1, 0, 3}));
    const std::vector<Pair> pairs = getPairs(all, groupRounds);
    ASSERT_EQ(pairs.size(), 8u);
    EXPECT_EQ(pairs[0], (Pair{2, 5}));    // A1, B2
    EXPECT_EQ(pairs[4], (Pair{6, 1}));    // B1, A2
    EXPECT_EQ(pairs[7], (Pair{30, 25}));  // H1, G2
}

TEST(TournamentRules, GroupsPlayARoundRobin) {
    const Entrants all = makeEntrants();
    // One row for each round, one column for each position in the group. Meetings are mutual: in
    // round 0 position 0 meets 1 and 1 meets 0. The group tested starts at 28, the last of the 32
    // entrants' groups.
    const int enemies[groupRounds][groupSize] = {{1, 0, 3, 2}, {2, 3, 0, 1}, {3, 2, 1, 0}};
    for (int round = 0; round < groupRounds; ++round) {
        for (int position = 0; position < groupSize; ++position) {
            EXPECT_EQ(getEnemy(all, 28 + position, round), 28 + enemies[round][position])
                << "round " << round << ", position " << position;
        }
    }
}

TEST(TournamentRules, MoreTrophiesUsuallyWin) {
    const PlayerInfo weak{.rank = 1}, strong{.rank = 2};
    // The stronger wins for a draw of 89 and loses for 90, so the limit is 90. With equal ranks
    // the first loses whatever the draw.
    EXPECT_TRUE(isWonByFirst(strong, weak, 89));
    EXPECT_FALSE(isWonByFirst(strong, weak, 90));
    EXPECT_FALSE(isWonByFirst(weak, weak, 0));
    EXPECT_FALSE(isWonByFirst(weak, weak, 95));
}

// It is the same if the player quits before the next match.
TEST(TournamentRules, PrizeDependsOnTheRoundsReached) {
    // The prize rises only after 3, 5 and 7 wins. Losing a knockout match keeps what was reached:
    // 4 played and 3 won still gives prize 1.
    const struct {
        int played, won, prize;
        bool isQualified;
    } cases[] = {{1, 1, 0, true}, {3, 0, 0, false}, {3, 3, 1, true}, {4, 3, 1, false},
                 {4, 4, 1, true}, {5, 4, 1, false}, {5, 5, 2, true}, {6, 5, 2, false},
                 {6, 6, 2, true}, {7, 6, 2, false}, {7, 7, 3, false}};
    for (const auto& [played, won, prize, isQualified] : cases) {
        const Entrants all = play(played, won);
        EXPECT_EQ(getPrize(all, played), prize) << played << " played, " << won << " won";
        // The first condition keeps getEnemy from being asked about a round after the last one.
        EXPECT_EQ(played < rounds && getEnemy(all, 0, played) >= 0, isQualified)
            << played << " played, " << won << " won";
    }
}

TEST(TournamentRules, ResultsAreSimulatedOnlyOnce) {
    for (int played = 1; played <= rounds; ++played) {
        for (int won = 0; won <= played; ++won) {
            Entrants all = play(played, won);
            // A copy, taken after play() has simulated the round. The second simulation must leave
            // the last entrant's scores as they are, in each of the 35 combinations of matches
            // played and won.
            const std::array<int, 7> before = all.back().scoreRounds;
            simulateRound(all, played - 1);
            EXPECT_EQ(all.back().scoreRounds, before) << played << " played, " << won << " won";
        }
    }
}

TEST(TournamentRules, ScoresDependOnStageAndSets) {
    // In the group rounds 0 to 2 only the win counts, so 2:1 becomes 1:0. From round 3 on the sets
    // are kept. Quitting gives 0:2 at either stage, even when the player led 1:0.
    const struct {
        int round;
        bool win, quit;
        Score sets, scores;
    } cases[] = {{0, true, false, {2, 1}, {1, 0}},
                 {2, false, false, {1, 2}, {0, 1}},
                 {1, false, true, {0, 0}, {0, 2}},
                 {3, true, false, {2, 1}, {2, 1}},
                 {6, false, true, {1, 0}, {0, 2}}};
    for (const auto& [round, win, quit, sets, scores] : cases) {
        const Score counted = getScores(round, win, quit, sets);
        EXPECT_EQ(std::pair(counted.player, counted.opponent), std::pair(scores.player, scores.opponent)) << round;
    }
}

TEST(TournamentRules, DifficultyDropsAfterThreeFailures) {
    // Only exactly three failures lower the difficulty: 5 and 4 become 3, 3 and 2 become 2. After
    // two or four failures 5 stays 5.
    const struct {
        int chosen, failures, drawn;
    } cases[] = {{5, 3, 3}, {4, 3, 3}, {3, 3, 2}, {2, 3, 2}, {5, 2, 5}, {5, 4, 5}};
    for (const auto& [chosen, failures, drawn] : cases) {
        EXPECT_EQ(getDrawnDifficulty(chosen, failures), drawn) << chosen << " after " << failures << " failures";
    }
}

TEST(TournamentRules, MatchLengthGrowsWithDifficultyAndStage) {
    // The second number goes from 5 to 11 at round 3, where the knockout stage starts, but not at
    // difficulty 0, which still has 5 in round 4.
    EXPECT_EQ(getTournamentLength(0, 4), (MatchLength{1, 5}));
    EXPECT_EQ(getTournamentLength(4, 2), (MatchLength{3, 5}));
    EXPECT_EQ(getTournamentLength(4, 3), (MatchLength{3, 11}));
}

TEST(TournamentRules, OpponentsHaveTheRequestedLevel) {
    // The third number is where a level begins: 50 cups are level 2, 49 still level 1. Values
    // below the first level count as level 1. The 60 cups used below are level 2, whose opponents
    // run from 8 to 14.
    const auto packaged = std::exchange(JsonConfig::rankDatas, {{1, 8, 0}, {8, 15, 50}, {20, 20, 150}});
    const std::pair<int, int> levels[] = {{-5, 1}, {0, 1}, {49, 1}, {50, 2}, {149, 2}, {9999, 3}};
    for (const auto& [cups, level] : levels) EXPECT_EQ(getRankLvl(cups), level) << cups;
    for (int i = 0; i < 50; ++i) {
        EXPECT_EQ(getRankLvl(getRankBetweenLvl(2)), 2);
        EXPECT_GE(getRankBetweenLvl(3), 150);
        const int opponent = getAIWithRank(60);
        EXPECT_TRUE(opponent >= 8 && opponent < 15) << opponent;
    }
    // The table is shared, so it is put back for later tests. The checks above are EXPECTs, which
    // don't leave the test early and skip this.
    JsonConfig::rankDatas = packaged;
}
