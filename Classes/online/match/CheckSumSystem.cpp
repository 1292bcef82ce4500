/*
 * Folds each match checksum into the previous sum, starting from 0, and logs every sixtieth
 * result.
 */
#include "online/match/CheckSumSystem.h"

#include "kit/Log.h"

void CheckSumSystem::endCollectCheck(uint32_t matchCheckSum) {
    constexpr size_t framesBetweenLines = 60;
    const uint32_t before = sums.empty() ? 0 : sums.back();
    // Multiplying by an odd number is reversible modulo 2^32, so it can't make two different
    // values equal.
    sums.push_back((before ^ matchCheckSum) * 16777619u);
    if (sums.size() % framesBetweenLines == 0) Log::info("[VS] frame %zu: checksum %08x", sums.size(), sums.back());
}
