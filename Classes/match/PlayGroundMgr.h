#pragma once

#include <string>

// Where matches are played: each mode has its courts, and each league one of its own.
class PlayGroundMgr {
public:
    // The scene file of the court.
    static std::string getInGamePlayGroundCsbName();
    // The picture behind the screens before and after a match.
    static std::string getPrepareAndSummaryPlayGroundFileName();
};
