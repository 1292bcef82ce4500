#pragma once

// When things open that are not in the game, or that are open from the start. For those that are there ask
// SystemOpenConditionMgr.
struct Gate {
    int matches = 0;  // to be played
    int league = 1;   // to be reached

    bool isOpen() const;
};

inline constexpr Gate christmas2019{.matches = 1}, champPkgSystem{.matches = 1}, localNetVersusSystem{.league = 2},
    tutorialMiddleHit{.league = 2}, tutorialQualityHit{.league = 3}, tournamentSystem{.league = 3},
    worldCupSystem{.league = 3}, levelActivity_SpringFestival2020{.league = 3};
