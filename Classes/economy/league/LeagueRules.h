#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "kit/Model.h"

// The rules of the ten leagues, each with a count of trophies of its own. Their sum, the cups, opens the next ones.

constexpr size_t leagueCount = 10;

struct LeagueItem {
    int title = 0;      // text
    int enterCoin = 0;  // a win pays twice as much
    int trophyWin = 0;
    int trophyLose = 0;  // 0 or less
    int endTrophyCnt = 0;
    int unLockTrophyCnt = 0;  // cups
    int starWin = 0;          // for the levels pass
    int starLose = 0;
    int baseChest = 0;
    std::string randChest;  // "3x40_4x60": chests and how often they come, in percent

    JSON_FIELDS(title, enterCoin, trophyWin, trophyLose, endTrophyCnt, unLockTrophyCnt, starWin, starLose, baseChest,
                randChest)
};

struct LeagueDatas {
    std::vector<LeagueItem> list;

    JSON_FIELDS(list)
};

using Trophies = std::array<int, leagueCount>;

int countCups(const Trophies& trophies);

// None unless there is a number for each league.
std::optional<Trophies> trophiesFromText(const std::string& text);

// Fills the leagues from the first one on. What is more than all of them hold is dropped.
Trophies spreadCups(int cups, const std::vector<LeagueItem>& leagues);

// Never below 0, and never won beyond what the league holds.
int addTrophies(int present, int delta, const LeagueItem& league);

// The highest league that these cups open, for somebody who has opened one already.
int getOpenLeague(int cups, int opened, const std::vector<LeagueItem>& leagues);

// The dice show 0 to 95.
int pickChest(const LeagueItem& league, int dice);
