#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "simulation/ai/AIPlan.h"
#include "simulation/control/ActType.h"
#include "simulation/control/FrameActCenter.h"
#include "simulation/control/PlayerTypes.h"
#include "simulation/grid/HitLineType.h"

// All that changes about a player while he plays, without the figure that shows it.
struct PlayerState {
    Vec2 position;
    // The figure's way to a place that the player was put to for the serve. He strikes when it is there.
    Vec2 figureBehind;
    ActType strikeInPlace = ActType::Nothing;
    float endurance = 0, maxEndurance = 0;
    float speedBonus = 0;  // of a booster: a share of the player's own speed

    ActControl current;
    ActControl latestMove;  // the direction that is held, even while the player is busy
    // What the current action still has to do: another one takes that away.
    FrameActCenter<PlayerControl> actionSteps;

    // The stroke under way, or the last one.
    struct Stroke {
        HitLineType line = l_lowHit1_hard;
        HitRectType zone = LowZone;
        float distance = 0;  // beyond the net
        int frame = 0;       // of the shuttle's flight, counted from the start of the stroke
        BallQuality quality = BallQuality::Plain;
        HitFault fault = HitFault::None;
    };
    Stroke stroke;
    int driveDirection = 0;  // in which the player slides while he reaches for a drive
    std::vector<Vec2> jump;
    int jumpFrame = -1;  // before the jump

    Skill skill = Skill::None, activeSkill = Skill::None;
    int skillGauge = 0;

    int faultStreak = 0;        // smashes, and strokes of an exhausted player, in a row that went over the net
    int smashReturnStreak = 0;  // smashes returned in a row
    int smashes = 0;            // in this match
    int jumpSmashes = 0;        // of these, tried from a shot of the opponent
    int hitsInRally = 0;
    bool lastHitWasSmash = false;

    // ---- Of a computer opponent
    AIPlan plan;
    bool perfectHitWanted = false;  // its strokes are plain otherwise
    FrameActCenter<PlayerControl> thoughts;
};
