#pragma once

#include <span>

#include "simulation/ai/AIPlan.h"
#include "simulation/ai/AIStrategyData.h"

class AIControl;
class Match;
class PlayerControl;

// Base of the AI's playing styles: chooses the shots, and where to wait for the next one. AIControl plans how to reach
// the shuttle.
class AIStrategy {
public:
    explicit AIStrategy(AIControl& computer);
    virtual ~AIStrategy() = default;
    AIStrategy(const AIStrategy&) = delete;
    AIStrategy& operator=(const AIStrategy&) = delete;

    // Chooses the return of the coming shuttle. A style may keep the distance of the last shot.
    AIShot getHitLineAndFallPos(const AIShot& last) const;
    // x at which to wait after the computer's own shot.
    virtual float getNextMoveTarget() const;
    void newRoundStart() const;

protected:
    // A place to wait at. Of a style's places, the first one whose `maxRoll` isn't below roll() is chosen.
    struct Place {
        int maxRoll;
        float distance;  // from the net, or from the computer's own position
        int spread;
        bool fromOwnPosition = false;
    };

    virtual AIShot chooseShot(const AIShot& last) const = 0;
    virtual std::span<const Place> places() const = 0;

    // ---- Random numbers
    int roll() const;              // from 0 to 29
    float randomFraction() const;  // from 0 to 1
    float randomSigned() const;    // from -1 to 1
    float randomBetween(float min, float max) const;

    // ---- The state of the match that choices depend on
    const PlayerControl& opponent() const;
    float opponentDistanceFromNet() const;
    int precision() const;
    int pointsBehind() const;  // in this set

    // ---- Landing distances, from easy to difficult for the opponent: mostly far from where he stands
    float getEasyHitFallPosX() const;
    float getNormalHitFallPosX() const;
    float getDifficultHitFallPosX() const;
    float getPefectHitFallPosX() const;
    // Independent of where the opponent stands:
    float getSmashHitFallPosX() const;

    // Whether to miss on purpose, with a chance of `rate` out of 30. Only after more than `minSuccessHitCnt` hits of
    // the computer in this rally.
    bool shouldMiss(int rate) const;
    // Chances out of 30, for the first, second, third and all later hits of a rally.
    using SmashChances = int[4];
    bool shouldSmash(const SmashChances& chances, int reductionPerSmash = 0) const;
    bool maySmash() const;
    // True once the set has had this many points while the computer is below its minimum of smashes.
    bool mustSmash(int afterPoints) const;

    AIControl& computer;
    Match& match;
    const AIStrategyData& data;

private:
    struct Aim;
    float fallPos(const Aim& aim) const;
};
