#pragma once

// Unlock conditions of features that the game doesn't have, or that are always open. For all others, see
// SystemOpenConditionMgr.
struct UnlockCondition {
    int games = 0;   // minimum number played, in any mode
    int league = 1;  // minimum league, counted from 1

    bool isOpen() const;
};

inline constexpr UnlockCondition christmas2019{.games = 1}, champPkgSystem{.games = 1},
    localNetVersusSystem{.league = 2}, tutorialMiddleHit{.league = 2}, tutorialQualityHit{.league = 3},
    tournamentSystem{.league = 3}, worldCupSystem{.league = 3}, levelActivity_SpringFestival2020{.league = 3};
