#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "kit/Model.h"

// The rules of the ten leagues. Trophies are counted per league; their total unlocks the next leagues.

constexpr size_t leagueCount = 10;

struct LeagueItem {
    int title = 0;      // text id
    int enterCoin = 0;  // a win pays back twice as much
    int trophyWin = 0;
    int trophyLose = 0;       // 0 or less
    int endTrophyCnt = 0;     // limit of the trophies in this league
    int unLockTrophyCnt = 0;  // trophies of all leagues that unlock this one
    int starWin = 0;          // stars for the monthly pass
    int starLose = 0;
    int baseChest = 0;
    std::string randChest;  // "3x40_4x60": ids of chests and their weights

    JSON_FIELDS(title, enterCoin, trophyWin, trophyLose, endTrophyCnt, unLockTrophyCnt, starWin, starLose, baseChest,
                randChest)
};

struct LeagueDatas {
    std::vector<LeagueItem> list;

    JSON_FIELDS(list)
};

using Trophies = std::array<int, leagueCount>;

int countTrophies(const Trophies& trophies);

// Empty unless there is a number for each league.
std::optional<Trophies> trophiesFromText(const std::string& text);

// Fills the leagues from the first one on, each up to its limit. The rest is dropped.
Trophies distributeTrophies(int total, const std::vector<LeagueItem>& leagues);

// The new count: never below 0, and a win never exceeds the league's limit.
int addTrophies(int current, int delta, const LeagueItem& league);

// The highest league that this total of trophies unlocks, but at least `unlocked`.
int getOpenLeague(int total, int unlocked, const std::vector<LeagueItem>& leagues);

// A random chest by weight, or the base chest if `dice` exceeds the sum. `dice` is a random number from 0 to 95.
int pickChest(const LeagueItem& league, int dice);
