#pragma once

// Unlock conditions of features that the game doesn't have, or that are always open. For all others, see
// SystemOpenConditionMgr.
struct UnlockCondition {
    int matches = 0;  // minimum number played
    int league = 1;   // minimum league, counted from 1

    bool isOpen() const;
};

inline constexpr UnlockCondition christmas2019{.matches = 1}, champPkgSystem{.matches = 1},
    localNetVersusSystem{.league = 2}, tutorialMiddleHit{.league = 2}, tutorialQualityHit{.league = 3},
    tournamentSystem{.league = 3}, worldCupSystem{.league = 3}, levelActivity_SpringFestival2020{.league = 3};
