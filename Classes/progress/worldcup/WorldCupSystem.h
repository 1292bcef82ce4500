#pragma once

#include <functional>
#include <string>
#include <vector>

#include "progress/Challenger.h"

// The player's run through the world cup: five matches in each country, which a defeat restarts. The entry fee is paid
// once per country.
struct WorldCupRun {
    static constexpr int rounds = 5;

    int curCountryId = 0;     // WorldCupSystem::countries when all are won
    int curRoundId = 0;       // the next match
    int lastTryRoundId = -1;  // the last one won, or -1
    bool hasPayForGame = false;
    bool needSummary = false;  // the run has ended, its reward isn't collected yet

    bool operator==(const WorldCupRun&) const = default;
};

WorldCupRun playRound(WorldCupRun run, bool win);

// The PK score that an ended run pays; 0 for a won country, which pays its suit instead.
int getWorldCupPkScore(int lastTryRoundId);

// The countries and the player's progress through them.
class WorldCupSystem {
public:
    static constexpr int countries = 14;

    static WorldCupRun getRun();

    static int getCountryNameId(int country);  // text id
    static std::string getCountryNameString(int country);
    static int getCountrySuitId(int country);  // equipment index
    static int getUnlockRank(int country);     // league that unlocks it, from 1
    static int getCurrentStageAIRank();
    // The countries in the same section as the current one, including it.
    static std::vector<int> getCurrentSectionCountrys();

    static void setPayedForGame(const std::function<void(bool)>& done);
    // A random opponent for the next round.
    static Challenger getOpponent();
    static void setGameResult_network(bool win);
    // Call it when the reward has been collected.
    static void restSummaryData();
};
