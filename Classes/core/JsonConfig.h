#pragma once

#include <array>
#include <vector>

#include "engine/base/Geometry.h"

// A step of the ladder of trophies, with the computer opponents who play there. Ids end before AIRangeMax.
struct RankData {
    int AIRangeMin = 0;
    int AIRangeMax = 0;
    int cupNum = 0;
    int winRank = 0;
};

struct HitDistanceData {
    std::array<int, 2> shortHit = {50, 180};
    std::array<int, 2> longHit = {50, 180};
};

// Distances from the net to the left.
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

// Where a player reaches the shuttle, from the feet of one who faces right; the index is a HitRectType.
struct HitRectConfig {
    using Areas = std::array<Rect, 6>;
    Areas hitRects;
    Areas hitRectsNewPlayer;  // in the first two leagues
    Areas hitRectsAI;         // of the right-hand player, whoever plays there
};

// The numbers that matches and the ladder are tuned with.
class JsonConfig {
public:
    // What the packaged file leaves out keeps its value, except the ranks and the tutorial's distances.
    static void initParams();

    static inline std::vector<RankData> rankDatas;
    static inline HitDistanceData hitDistanceDatas;
    static inline TutorialConfig m_tutorialConfig;
    static inline TournamentConfig m_tournamentConfig;
    static inline HitRectConfig m_hitRectConfig;
};
