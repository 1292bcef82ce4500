#pragma once

#include <functional>
#include <string>
#include <vector>

#include "progress/Challenger.h"

// A run through a country of the world cup: five matches, each lost one ends it. An entry is paid once and lasts until
// the country is won.
struct WorldCupRun {
    static constexpr int rounds = 5;

    int curCountryId = 0;     // all are won when it equals their number
    int curRoundId = 0;       // to be played
    int lastTryRoundId = -1;  // won last
    bool hasPayForGame = false;
    bool needSummary = false;  // the run has ended, and its reward waits

    bool operator==(const WorldCupRun&) const = default;
};

WorldCupRun playRound(WorldCupRun run, bool win);

// What the run that has ended pays: PK score, or 0 for the suit of the country that was won.
int getWorldCupPkScore(int lastTryRoundId);

// The countries and the player's way through them.
class WorldCupSystem {
public:
    static constexpr int countries = 14;

    static WorldCupRun getRun();

    static int getCountryNameId(int country);  // a text
    static std::string getCountryNameString(int country);
    static int getCountrySuitId(int country);  // its index
    static int getUnlockRank(int country);     // the league, from 1
    static int getCurrentStageAIRank();
    // The neighbours of the one being played, with itself.
    static std::vector<int> getCurrentSectionCountrys();

    static void setPayedForGame(const std::function<void(bool)>& done);
    // Of the next round.
    static Challenger getOpponent();
    static void setGameResult_network(bool win);
    // The reward has been collected.
    static void restSummaryData();
};
