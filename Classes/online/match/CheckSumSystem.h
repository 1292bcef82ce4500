#pragma once

#include <cstdint>
#include <vector>

// Detects when the two devices of an online match have diverged: keeps a checksum for each frame of the server.
// Each covers all frames before it, too, so comparing one line of both logs is enough.
class CheckSumSystem {
public:
    void endCollectCheck(uint32_t matchCheckSum);
    const std::vector<uint32_t>& getSums() const { return sums; }

private:
    std::vector<uint32_t> sums;  // by frame, from the first one on
};
