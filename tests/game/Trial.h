#pragma once

#include <string>
#include <vector>

// Statistics of many rallies between the scripted player and the computer opponents of one rank.
struct TrialResult {
    int rank = 0;
    std::vector<int> strokes;  // in each rally

    // How points were made: by a shuttle that the other didn't return, or by the other's mistake.
    struct Points {
        int winners = 0, intoNet = 0, out = 0;
        int sum() const { return winners + intoNet + out; }
    };
    Points player, computer;

    // The computer's shots, without serves. Drops fall into the front half of the court, clears into the back.
    int smashes = 0, drives = 0, perfect = 0, drops = 0, clears = 0;

    // Errors that must never happen.
    int endlessRallies = 0, endlessFlights = 0, offCourt = 0;

    float playerShare() const { return 100.0f * float(player.sum()) / float(strokes.size()); }
    bool isSound() const { return endlessRallies + endlessFlights + offCourt == 0; }
};

// Needs the package's files, the config database and JsonConfig. Deterministic: a repeated trial gives the same result.
TrialResult playTrial(int rank, int rallies);

std::string describe(const std::vector<TrialResult>& results);
