#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "simulation/control/ActType.h"
#include "simulation/control/FrameActCenter.h"
#include "simulation/control/PlayerTypes.h"
#include "simulation/grid/HitLineType.h"

// A position on the court in whole pixels: integers are the same on both devices of an online match.
struct IntPos {
    int x = 0, y = 0;
    Vec2 toVec2() const { return {float(x), float(y)}; }
    bool operator==(const IntPos&) const = default;
};

// Points on the edge lie inside.
struct IntRect {
    int x = 0, y = 0, width = 0, height = 0;
    bool containsPoint(IntPos point) const {
        return point.x >= x && point.x <= x + width && point.y >= y && point.y <= y + height;
    }
};

// A player's properties, racket and skills. Both devices read them from the same message.
struct VsPlayerRecord {
    int precision = 0, endurance = 0, speed = 0;
    RacketLook racket = RacketLook::Plain;
    std::vector<Skill> skills;  // a full gauge triggers one of them
};

class PlayerControlVs;

// The mutable state of a player in an online match, copied for rollbacks.
struct PlayerRuningData {
    IntPos position;
    int points = 0, sets = 0;
    int endurance = 0;

    ActControl current;
    int currentStartTick = 0;
    ActControl lastMove;  // the direction that is held, even while the player is busy
    // The remaining steps of the current action. The next action cancels them.
    FrameActCenter<PlayerControlVs> frameActs;

    // The current stroke, or the last one.
    struct Stroke {
        HitLineType line = l_lowHit1_hard;
        HitRectType zone = NoZone;
        int distance = 0;  // beyond the net
        BallQuality quality = BallQuality::Plain;
        HitFault fault = HitFault::None;
        IntPos contactPoint;     // of racket and shuttle
        int lungeDirection = 0;  // in which the player reaches for a drive; 0 for none
        bool operator==(const Stroke&) const = default;
    };
    Stroke stroke;
    bool lastHitWasSmash = false;  // in this rally
    int missTick = -1;             // of the last stroke that missed
    int jumpSpeed = 0;             // pixels a tick
    int jumpFrame = -1;            // -1 before the jump

    int exhaustedHitCount = 0;  // strokes in a row that an exhausted player got over the net
    int smashReturnCount = 0;   // smashes returned in a row

    Skill skill = Skill::None, activeSkill = Skill::None;
    int skillProgress = 0;

    ActType expression = ActType::Nothing;  // the last emote
    int expressionTick = -1;

    bool operator==(const PlayerRuningData&) const = default;
};
