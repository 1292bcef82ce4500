#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "simulation/ai/AIPlan.h"
#include "simulation/control/ActType.h"
#include "simulation/control/FrameActCenter.h"
#include "simulation/control/PlayerTypes.h"
#include "simulation/grid/HitLineType.h"

// The state of a player in a match against the computer, without the figure.
struct PlayerState {
    Vec2 position;
    // Offset of the figure while it runs to the place that placeAt() has set.
    Vec2 figureOffset;
    ActType pendingStroke = ActType::Nothing;  // pressed before the serve, waits until the figure has arrived
    float endurance = 0, maxEndurance = 0;
    float speedBonus = 0;  // from a booster, as a share of the player's own speed

    ActControl current;
    ActControl latestMove;  // the direction that is held, even while the player is busy
    // The remaining steps of the current action. The next action cancels them.
    FrameActCenter<PlayerControl> actionSteps;

    // The current stroke, or the last one.
    struct Stroke {
        HitLineType line = l_lowHit1_hard;
        HitRectType zone = LowZone;
        float distance = 0;  // beyond the net
        int frame = 0;       // of the contact, counted from the start of the stroke
        BallQuality quality = BallQuality::Plain;
        HitFault fault = HitFault::None;
    };
    Stroke stroke;
    int driveDirection = 0;  // in which the player slides while he reaches for a drive
    std::vector<Vec2> jump;
    int jumpFrame = -1;  // -1 before the jump

    Skill skill = Skill::None, activeSkill = Skill::None;
    int skillGauge = 0;

    int safeStreak = 0;         // smashes and exhausted strokes in a row that went over the net
    int smashReturnStreak = 0;  // smashes returned in a row
    int smashCount = 0;         // in this match
    int smashAttempts = 0;      // by the human player, whether he hits or not
    int hitsInRally = 0;
    bool lastHitWasAnySmash = false;  // isLastHitSmash() only counts the highest ones

    // ---- Computer opponents only
    AIPlan plan;
    bool perfectHitWanted = false;  // lets the AI hit with Perfect quality
    FrameActCenter<PlayerControl> plannedSteps;
};
