/*
 * Compares the ticks of the latest rally, stroke and point with those last counted, so that each
 * event counts once however often update runs.
 */
#include "dormant/match/VsStatistics.h"

#include <utility>

void VsStatistics::update(const VsMatch& match) {
    const auto isNew = [](int& counted, int tick) { return tick > std::exchange(counted, tick); };
    // Must come before the stroke, whose serve check needs the cleared counts.
    if (isNew(rally, match.rallyStartTick)) players[0].hitsInRally = players[1].hitsInRally = 0;

    const VsMatchState::Stroke& last = match.lastHit;
    if (isNew(hit, last.tick)) {
        constexpr int netFront = courtNet + 99;
        // Taken before the counters rise: only the first hit of a rally finds a sum of 0.
        const bool isServe = players[0].hitsInRally + players[1].hitsInRally == 0;
        Player& hitter = players[last.side == LeftSide ? 0 : 1];
        ++hitter.hits, ++hitter.hitsInRally;
        hitter.smashes += last.act == ActType::JumpSmash;
        hitter.faults += last.stroke.line == faultHitNotPass;
        hitter.netFrontHits += last.side == LeftSide && !isServe && last.from.x <= netFront;
    }
    if (isNew(point, match.lastPoint.tick)) {
        const StandSide winner = match.lastPoint.winner;
        players[winner == LeftSide ? 0 : 1].smashWinners += match.getPlayer(winner).lastHitWasSmash;
    }
}
