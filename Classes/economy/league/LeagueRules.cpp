#include "economy/league/LeagueRules.h"

#include <algorithm>
#include <numeric>

#include "NetSystem/store/NumberList.h"
#include "economy/rewards/ResourceItemDataFactory.h"

int countCups(const Trophies& trophies) { return std::accumulate(trophies.begin(), trophies.end(), 0); }

std::optional<Trophies> trophiesFromText(const std::string& text) {
    const std::vector<int> counts = numbersFromText(text);
    if (counts.size() != leagueCount) return std::nullopt;
    Trophies trophies{};
    std::copy(counts.begin(), counts.end(), trophies.begin());
    return trophies;
}

Trophies spreadCups(int cups, const std::vector<LeagueItem>& leagues) {
    Trophies trophies{};
    for (size_t i = 0; i < leagueCount && cups > 0; ++i) {
        trophies[i] = std::min(cups, leagues[i].endTrophyCnt);
        cups -= trophies[i];
    }
    return trophies;
}

int addTrophies(int present, int delta, const LeagueItem& league) {
    return delta > 0 ? std::min(present + delta, league.endTrophyCnt) : std::max(present + delta, 0);
}

int getOpenLeague(int cups, int opened, const std::vector<LeagueItem>& leagues) {
    int next = opened;
    while (next < int(leagueCount) && cups >= leagues[size_t(next)].unLockTrophyCnt) ++next;
    return std::max(next - 1, opened);
}

int pickChest(const LeagueItem& league, int dice) {
    int reached = 0;
    for (const auto& [chest, weight] : ResourceItemDataFactory::readRewards(league.randChest)) {
        reached += weight;
        if (reached >= dice) return chest;
    }
    return league.baseChest;
}
