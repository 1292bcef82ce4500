#pragma once

#include <string>

// Selects the court and the background by game mode and league.
class PlayGroundMgr {
public:
    // The scene file of the court.
    static std::string getInGamePlayGroundCsbName();
    // The picture behind the screens before and after a match.
    static std::string getPrepareAndSummaryPlayGroundFileName();
};
