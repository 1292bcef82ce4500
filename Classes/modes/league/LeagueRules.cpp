/*
 * Stateless calculations on the trophies per league and on the league config. Trophies turn into
 * text and back, cups are spread over the leagues, and a league or a chest is picked by running
 * through thresholds.
 */
#include "modes/league/LeagueRules.h"

#include <algorithm>
#include <numeric>

#include "core/Helpers.h"
#include "kit/Numbers.h"

int countCups(const Trophies& trophies) { return std::accumulate(trophies.begin(), trophies.end(), 0); }

std::optional<Trophies> trophiesFromText(const std::string& text) {
    const std::vector<std::string> pieces = split(text, ",");  // the first one lies before the leading comma
    // A wrong number of entries refuses the whole text.
    if (pieces.size() != leagueCount + 1) return std::nullopt;
    Trophies trophies;
    std::transform(pieces.begin() + 1, pieces.end(), trophies.begin(),
                   [](const std::string& piece) { return numbers::clampTo<int>(numbers::wholeFromText(piece)); });
    return trophies;
}

std::string toText(const Trophies& trophies) {
    std::string text;
    for (const int count : trophies) text += "," + std::to_string(count);
    return text;
}

Trophies spreadCups(int cups, const std::vector<LeagueItem>& leagues) {
    Trophies trophies{};
    // Fills from the lowest league up: with end counts of 100 and 200, 150 cups become 100 and 50.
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
    // The max keeps a league open even if the cups no longer reach its own threshold.
    return std::max(next - 1, opened);
}

int pickChest(const LeagueItem& league, int dice) {
    int reached = 0;
    for (const std::string& entry : split(league.randChest, "_")) {
        const size_t x = entry.find('x');
        if (x == std::string::npos) continue;
        // Shares add up until they reach the dice: for "1x70_2x30" and 80, the sums are 70 and
        // 100, which picks 2.
        reached += int(numbers::wholeFromText(entry.substr(x + 1)));
        if (reached >= dice) return int(numbers::wholeFromText(entry));
    }
    return league.baseChest;
}
