#include "simulation/control/TutorialPlayerControl.h"

#include <cmath>

#include "core/JsonConfig.h"
#include "simulation/control/Match.h"

namespace {

enum Step { WalkRight = 2, WalkLeft, HitShort, HitLong, Smash };

}  // namespace

TutorialPlayerControl::TutorialPlayerControl(StandSide side, CharacterData* record, Match& match)
    : PlayerControl(side, record, match), lesson(*match.settings.lesson) {
    endurance = maxEndurance = endless;
}

void TutorialPlayerControl::update() {
    PlayerControl::update();
    checkHasFinishStep();
}

void TutorialPlayerControl::checkHasFinishStep() {
    const int step = lesson.getStep();
    const bool walks = step == WalkRight || (step == WalkLeft && lesson.isTargetShown());
    if (walks && std::abs(getPosition().x - lesson.getTargetX()) < 110) lesson.nextStep();
}

bool TutorialPlayerControl::setAction(ActControl action) {
    const int step = lesson.getStep();
    if (step == WalkRight || step == WalkLeft) {
        const bool stands = action.type == ActType::Stop;
        lesson.enableTutorialTimeLimit(stands, stands ? 5 : 0);
    }
    const bool moves = action.type == ActType::MoveLeft || action.type == ActType::MoveRight;
    if (moves && (step == HitShort || step == HitLong)) return false;
    if (action.isHit()) lesson.closeTips();
    return PlayerControl::setAction(action);
}

void TutorialPlayerControl::startNewRound(StandSide) {
    const float fromNet = lesson.getStep() == HitLong ? 450 : 250;
    setPosition({courtCentre() - fromNet, getPosition().y});
    hitsInRally = 0;
    lastHitWasSmash = false;
}

// The shuttle stops in front of the player, so that the next press of the right button meets it.
bool TutorialPlayerControl::getShouldPauseBirdie() {
    const int step = lesson.getStep();
    if (step < HitShort) return false;
    const Vec2 shuttle = match.getBirdiePosition();
    const Rect area =
        rectTransform(JsonConfig::m_hitRectConfig.hitRects[step < Smash ? DriveZone : SmashZone], getPosition());
    if (step < Smash) {
        if (shuttle.x > area.right() - 30 || shuttle.y > area.top() - 30) return false;
        lesson.showHitPauseTips(step == HitShort ? "hitShort" : "hitLong");
        return true;
    }
    if (shuttle.x > area.right() - 10 || shuttle.y < area.bottom() + 5 || shuttle.y > area.top() - 5) return false;
    lesson.showHitPauseTips("smashBtn");
    return true;
}

void TutorialPlayerControl::normalHitActPreHanle(ActType type) {
    normalHitAct(type, type == ActType::LongHit ? 510 : 80);
    lesson.clearPauseEffect();
}

void TutorialPlayerControl::smashAct() {
    match.hitBirdie(*this, 250, ActType::JumpSmash, l_hightSmash);
    lastHitWasSmash = true;
    ++smashes;
    lesson.clearPauseEffect();
}
