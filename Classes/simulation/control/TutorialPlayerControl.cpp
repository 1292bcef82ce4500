/*
 * Lets a lesson steer the human player: its current step decides which actions are accepted, where
 * he starts and when the shuttle has to wait. In return, his position and presses drive the lesson
 * on.
 */
#include "simulation/control/TutorialPlayerControl.h"

#include <cmath>

#include "core/JsonConfig.h"
#include "simulation/control/Match.h"

// The settings must hold a lesson, and it has to outlive this object, which keeps only a
// reference.
TutorialPlayerControl::TutorialPlayerControl(StandSide side, CharacterData* record, Match& match)
    : PlayerControl(side, record, match), lesson(*match.settings.lesson) {
    endurance = maxEndurance = unlimitedEndurance;
}

void TutorialPlayerControl::update() {
    PlayerControl::update();
    const std::optional<float> target = lesson.getTargetX();
    if (target && std::abs(getPosition().x - *target) < 110) lesson.nextStep();
}

bool TutorialPlayerControl::setAction(ActControl action) {
    const LessonStep step = lesson.getStep();
    if (step == LessonStep::WalkRight || step == LessonStep::WalkLeft) {
        const bool stands = action.type == ActType::Stop;
        // Standing still in a walking step starts the limit, and any other action turns it off.
        lesson.enableTutorialTimeLimit(stands, stands ? 5 : 0);
    }
    const bool moves = action.type == ActType::MoveLeft || action.type == ActType::MoveRight;
    if (moves && (step == LessonStep::HitShort || step == LessonStep::HitLong)) return false;
    if (action.isHit()) lesson.closeTips();
    return PlayerControl::setAction(action);
}

void TutorialPlayerControl::startNewRound(StandSide) {
    placeAt(courtCentre() - (lesson.getStep() == LessonStep::HitLong ? 450 : 250));
    hitsInRally = 0;
    lastHitWasAnySmash = false;
}

// Stops the shuttle within reach, so that the next press of the right button hits it.
bool TutorialPlayerControl::getShouldPauseBirdie() {
    const LessonStep step = lesson.getStep();
    // The comparisons rely on the order of the steps in LessonStep.
    if (step < LessonStep::HitShort) return false;
    const bool smashes = step >= LessonStep::Smash;
    const Vec2 shuttle = match.getBirdiePosition();
    const Rect area = rectTransform(JsonConfig::m_hitRectConfig.hitRects[smashes ? SmashZone : DriveZone],
                                    {getPosition().x, playerGround});
    // The margins make the shuttle stop well inside the area, not at its edge.
    if (!smashes) return shuttle.x <= area.right() - 30 && shuttle.y <= area.top() - 30;
    return shuttle.x <= area.right() - 10 && shuttle.y >= area.bottom() + 5 && shuttle.y <= area.top() - 5;
}

void TutorialPlayerControl::normalHitActPreHanle(ActType type) {
    normalHitAct(type, type == ActType::LongHit ? 510 : 80);
}

void TutorialPlayerControl::smashAct() {
    // Ignores the distance and line planned by setSmashHitLineType(), so chance can't spoil the
    // lesson's smash.
    match.hitBirdie(*this, 250, ActType::JumpSmash, l_hightSmash);
    lastHitWasAnySmash = true;
    ++smashCount;
}
