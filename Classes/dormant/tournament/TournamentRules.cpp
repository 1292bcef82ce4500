/*
 * Works out pairings, rankings, results, prizes and random opponents, and keeps no state of its
 * own. getPairs is the centre: it forms group matches from positions in the draw and knockout
 * matches from the scores of earlier rounds, and getEnemy, simulateRound and getPrize build on it.
 */
#include "dormant/tournament/TournamentRules.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <numeric>
#include <utility>

#include "core/JsonConfig.h"
#include "core/RandomCenter.h"
#include "match/CaculateTools.h"

namespace tournament {

namespace {

// A tie goes to the first of the pair.
int getWinner(const Entrants& all, Pair pair, int round) {
    const auto scoreOf = [&](int entrant) { return all[size_t(entrant)].scoreRounds[size_t(round)]; };
    return scoreOf(pair[1]) > scoreOf(pair[0]) ? pair[1] : pair[0];
}

std::vector<Pair> pairGroups(int round) {
    std::vector<Pair> pairs;
    for (int one = 0; one < entrants; ++one) {
        // Members of a group differ only in the lowest two bits of their position, so XOR with 1,
        // 2 or 3 stays within the group: entrant 0 meets 1, 2 and 3 in turn.
        const int other = one ^ (round + 1);
        if (one < other) pairs.push_back({one, other});
    }
    return pairs;
}

// Each group's winner meets the second of the neighbouring group. Two of one group can only meet again in the final.
std::vector<Pair> pairBestOfGroups(const Entrants& all) {
    std::vector<Pair> pairs;
    // Side 0 pairs the winners of groups 0, 2, 4 and 6 with the seconds of 1, 3, 5 and 7; side 1
    // swaps the groups. The first four pairs thus form one half of the bracket, the last four the
    // other.
    for (const int side : {0, 1}) {
        for (int group = 0; group < entrants / groupSize; group += 2) {
            pairs.push_back({rankGroup(all, group + side)[0], rankGroup(all, group + 1 - side)[1]});
        }
    }
    return pairs;
}

}  // namespace

int getGroupPoints(const PlayerInfo& entrant) {
    return std::accumulate(entrant.scoreRounds.begin(), entrant.scoreRounds.begin() + groupRounds, 0);
}

// Entrants with equal points are in no particular order.
std::array<int, groupSize> rankGroup(const Entrants& all, int group) {
    std::array<int, groupSize> order;
    std::iota(order.begin(), order.end(), group * groupSize);
    // Equal scores aren't swapped, and the same scores give the same order on each call. The
    // pairings rely on that, as they are computed anew each time.
    const auto pointsAt = [&](size_t i) { return getGroupPoints(all[size_t(order[i])]); };
    for (size_t i = 0; i < order.size(); ++i) {
        for (size_t j = i + 1; j < order.size(); ++j) {
            if (pointsAt(j) > pointsAt(i)) std::swap(order[i], order[j]);
        }
    }
    return order;
}

std::vector<Pair> getPairs(const Entrants& all, int round) {
    if (round < groupRounds) return pairGroups(round);
    if (round == groupRounds) return pairBestOfGroups(all);
    const std::vector<Pair> before = getPairs(all, round - 1);
    std::vector<Pair> pairs;
    for (size_t i = 0; i + 1 < before.size(); i += 2) {
        pairs.push_back({getWinner(all, before[i], round - 1), getWinner(all, before[i + 1], round - 1)});
    }
    return pairs;
}

int getEnemy(const Entrants& all, int entrant, int round) {
    for (const auto& [one, other] : getPairs(all, round)) {
        if (one == entrant) return other;
        if (other == entrant) return one;
    }
    return -1;
}

bool isWonByFirst(const PlayerInfo& first, const PlayerInfo& second, int roll) {
    // With equal trophies neither comparison holds, so the second wins at any roll.
    return roll < 90 ? first.rank > second.rank : first.rank < second.rank;
}

void simulateRound(Entrants& all, int round) {
    const auto roll = [] { return RandomCenter::In().getRandOfEvent(0, true); };
    for (const auto& [one, other] : getPairs(all, round)) {
        PlayerInfo &first = all[size_t(one)], &second = all[size_t(other)];
        int &firstScore = first.scoreRounds[size_t(round)], &secondScore = second.scoreRounds[size_t(round)];
        if (one == 0 || other == 0 || firstScore || secondScore) continue;
        // The winner's score is above 0, by which a later call recognises a decided match. Group
        // winners get 1 or 2 points, as in getScores for 2:1 and 2:0.
        const bool isFirst = isWonByFirst(first, second, roll());
        const int chance = roll() % 2;
        (isFirst ? firstScore : secondScore) = round < groupRounds ? chance + 1 : 2;
        (isFirst ? secondScore : firstScore) = round < groupRounds ? 0 : chance;
    }
}

Score getScores(int round, bool win, bool quit, Score sets) {
    // Quitting a knockout match counts as 0:2, even if the player was leading.
    if (round >= groupRounds) return quit ? Score{0, 2} : sets;
    return win ? Score{2 - sets.opponent, 0} : Score{0, 2 - sets.player};
}

int getPrize(const Entrants& all, int round) {
    constexpr int prizes[] = {0, 1, 1, 2, 2, 3};
    int reached = 0;
    // Counts the knockout rounds in which the player has an opponent. Losing in round 4 leaves 2,
    // which is prize 1; a won final raises 4 to 5, which is prize 3.
    for (int played = groupRounds; played <= std::min(round, rounds - 1); ++played) {
        if (getEnemy(all, 0, played) >= 0) ++reached;
    }
    if (round == rounds && getWinner(all, getPairs(all, rounds - 1)[0], rounds - 1) == 0) ++reached;
    return prizes[reached];
}

int getDrawnDifficulty(int chosen, int failures) {
    // After exactly three failures, 5 and 4 become 3, and 3 becomes 2; lower choices stay.
    return failures == 3 && chosen > 2 ? std::min(chosen - 1, 3) : chosen;
}

MatchLength getTournamentLength(int difficulty, int round) {
    return {difficulty <= 0 ? 1 : 3, difficulty >= 4 && round >= groupRounds ? 11 : 5};
}

int caculateTournamentChest(int prize) {
    static constexpr int chests[] = {12, 13, 14, 15};
    return chests[std::clamp(prize, 0, 3)];
}

int caculateCoin(bool win, bool onlyForWinners) { return win ? 25 : onlyForWinners ? 0 : 10; }

int getRankLvl(int cups) {
    const auto& ranks = JsonConfig::rankDatas;
    // Searches from the last rank down, so the table must ascend by cupNum. With thresholds 0, 100
    // and 300, 150 trophies give rank 2. If no threshold is reached, the result is 1.
    const auto reached = std::ranges::find_if(ranks.rbegin(), ranks.rend(),
                                              [cups](const RankData& rank) { return rank.cupNum <= cups; });
    return std::max(1, int(ranks.rend() - reached));
}

int getRankBetweenLvl(int level) {
    const int64_t random = std::rand();
    if (level < 0) return int(random);
    const int64_t base = CaculateTools::getLvlRank(level);
    const int64_t span = CaculateTools::getLvlRank(level + 1) - base;
    // The next rank's threshold is excluded: 100 and 300 give 100 to 299. The 64-bit sum can't
    // overflow before it is capped.
    return int(std::min<int64_t>(base + (span ? random % span : random), std::numeric_limits<int>::max()));
}

int getAIWithRank(int cups) {
    const auto& ranks = JsonConfig::rankDatas;
    // getRankLvl returns 1 even for an empty table, so the index below would be out of range.
    if (ranks.empty()) return 0;
    const RankData& rank = ranks[size_t(getRankLvl(cups)) - 1];
    const int random = RandomCenter::In().getRandOfEvent(0, true);
    const int span = rank.AIRangeMax - rank.AIRangeMin;
    return rank.AIRangeMin + (span ? random % span : random);
}

}  // namespace tournament
