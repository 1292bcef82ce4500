/*
 * Calculates trophy counts, unlocked leagues and chest draws from its arguments alone;
 * League2021Layer supplies the player's data and stores the results.
 */
#include "economy/league/LeagueRules.h"

#include <algorithm>
#include <numeric>

#include "NetSystem/store/NumberList.h"
#include "economy/rewards/ResourceItemDataFactory.h"

int countTrophies(const Trophies& trophies) { return std::accumulate(trophies.begin(), trophies.end(), 0); }

std::optional<Trophies> trophiesFromText(const std::string& text) {
    const std::vector<int> counts = numbersFromText(text);
    if (counts.size() != leagueCount) return std::nullopt;
    Trophies trophies{};
    std::copy(counts.begin(), counts.end(), trophies.begin());
    return trophies;
}

Trophies distributeTrophies(int total, const std::vector<LeagueItem>& leagues) {
    Trophies trophies{};
    for (size_t i = 0; i < leagueCount && total > 0; ++i) {
        // With limits of 100 each, a total of 250 becomes 100, 100, 50 and then zeros.
        trophies[i] = std::min(total, leagues[i].endTrophyCnt);
        total -= trophies[i];
    }
    return trophies;
}

int addTrophies(int current, int delta, const LeagueItem& league) {
    // The upper limit applies to gains only, the lower one to losses.
    return delta > 0 ? std::min(current + delta, league.endTrophyCnt) : std::max(current + delta, 0);
}

int getOpenLeague(int total, int unlocked, const std::vector<LeagueItem>& leagues) {
    // Stops at the first league that the total doesn't reach, so the thresholds must ascend. With
    // thresholds 0, 100, 300 and a total of 150, `next` ends at 2 and the result is 1.
    int next = unlocked;
    while (next < int(leagueCount) && total >= leagues[size_t(next)].unLockTrophyCnt) ++next;
    return std::max(next - 1, unlocked);
}

int pickChest(const LeagueItem& league, int dice) {
    int reached = 0;
    for (const auto& [chest, weight] : ResourceItemDataFactory::readRewards(league.randChest)) {
        // With "3x40_4x60", a dice of 40 or less gives chest 3, and 41 or more gives chest 4.
        reached += weight;
        if (reached >= dice) return chest;
    }
    return league.baseChest;
}
