#pragma once

#include <array>
#include <vector>

#include "engine/base/Geometry.h"

// A rank on the trophy ladder, with the id range of its computer opponents.
struct RankData {
    int AIRangeMin = 0;
    int AIRangeMax = 0;  // exclusive
    int cupNum = 0;      // trophies required
    int winRank = 0;     // trophies within the rank, divided by this, select the opponent
};

// Minimum and maximum distance of hits. Read from the file, but unused.
struct HitDistanceData {
    std::array<int, 2> shortHit = {50, 180};
    std::array<int, 2> longHit = {50, 180};
};

// Distances from the net: of the marks to walk to, on the left, and of the opponent's places, on the right.
struct TutorialConfig {
    int moveTutorialRight = 100;
    int moveTutorialLeft = 400;
    int hitTutorialShort = 400;
    int hitTutorialLong = 100;
};

// Rank levels of a tournament's entrants, a row for each difficulty.
struct TournamentConfig {
    std::array<std::array<int, 4>, 6> otherGroup = {};
    std::array<std::array<int, 3>, 6> selfGroup = {};
};

// Areas in which a player reaches the shuttle, relative to the feet of a player who faces right; by HitRectType.
struct HitRectConfig {
    using Areas = std::array<Rect, 6>;
    Areas hitRects;
    Areas hitRectsNewPlayer;  // in the first two leagues
    Areas hitRectsAI;         // for the player on the right, human or not
};

// Tuning parameters of matches and of the trophy ladder.
class JsonConfig {
public:
    // Reads the packaged file. Missing and incomplete values are reported in the log.
    static void initParams();

    static inline std::vector<RankData> rankDatas;
    static inline HitDistanceData hitDistanceDatas;
    static inline TutorialConfig m_tutorialConfig;
    static inline TournamentConfig m_tournamentConfig;
    static inline HitRectConfig m_hitRectConfig;
};
