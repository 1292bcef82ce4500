#pragma once

#include <span>

#include "simulation/ai/AIPlan.h"
#include "simulation/ai/AIStrategyData.h"

class AIControl;
class Match;
class PlayerControl;

// A style of playing: which shots the computer likes, and where it waits for the next one. AIControl works out how to
// get there in time.
class AIStrategy {
public:
    explicit AIStrategy(AIControl& computer);
    virtual ~AIStrategy() = default;
    AIStrategy(const AIStrategy&) = delete;
    AIStrategy& operator=(const AIStrategy&) = delete;

    // The answer to the shuttle that comes. A style without a wish for the distance keeps that of the last shot.
    AIShot getHitLineAndFallPos(const AIShot& last) const;
    // Where to wait after a shot of one's own.
    virtual float getNextMoveTarget() const;
    void newRoundStart() const;

protected:
    // A place to wait at, for draws up to a number.
    struct Place {
        int upTo;
        float distance;  // from the net, or from where the computer stands
        int spread;
        bool fromHere = false;
    };

    virtual AIShot chooseShot(const AIShot& last) const = 0;
    virtual std::span<const Place> places() const = 0;

    // Chance: a number from 0 to 29, a part of 1, and one that may be negative.
    int draw() const;
    float share() const;
    float shareBothWays() const;
    // A distance between these.
    float between(float least, float most) const;

    // What choices depend on.
    const PlayerControl& opponent() const;
    float opponentFromNet() const;
    int precision() const;
    int pointsBehind() const;  // in this set

    // Where to aim, from kind to mean: mostly to the end of the court where the opponent isn't.
    float getEasyHitFallPosX() const;
    float getNormalHitFallPosX() const;
    float getDifficultHitFallPosX() const;
    float getPefectHitFallPosX() const;
    // Wherever the opponent is:
    float getSmashHitFallPosX() const;

    // Lets a shuttle go, once the rally is long enough.
    bool misses(int rate) const;
    // Chances out of 30, for the first, second, third and all later hits of a rally.
    using SmashChances = int[4];
    bool smashes(const SmashChances& chances, int lessAfterEach = 0) const;
    bool maySmash() const;
    // Every match has to show some smashes.
    bool owesSmash(int afterPoints) const;

    AIControl& computer;
    Match& match;
    const AIStrategyData& data;

private:
    struct Aim;
    float fallPos(const Aim& aim) const;
};
