#pragma once

#include <cstdint>
#include <vector>

// Two devices compute the same match. For each frame of the server this keeps a number that only equal matches share;
// it vouches for all frames before it, too, so one line of the log now and then is enough to compare two games.
class CheckSumSystem {
public:
    void endCollectCheck(uint32_t stateOfMatch);
    const std::vector<uint32_t>& getSums() const { return sums; }

private:
    std::vector<uint32_t> sums;  // by frame, from the first one on
};
